{"program": "Lit", "colors": {"_BaseColor": [1, 1, 1, 1]}}

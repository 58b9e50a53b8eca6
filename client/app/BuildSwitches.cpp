namespace halvard {}

#pragma once

// Who signs in as the guest "operator" may give the commands of operators and testers.

#include "practice/server/Character.h"

namespace halvard::practice {

bool isOperator(const Account& account);

}  // namespace halvard::practice

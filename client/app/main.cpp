#include "engine/core/Log.h"

int main() {
    halvard::logMessage("halvard");
}

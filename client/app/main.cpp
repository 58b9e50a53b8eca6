/*
 * Hands the command line to runProgram, whose callback builds the Program, starts it and returns 0
 * once run ends.
 */
#include "client/app/Program.h"
#include "engine/audio/Device.h"

int main(int count, char** arguments) {
    using namespace halvard;
    return runProgram({arguments, size_t(count)}, {}, [](const ProgramOptions& options) {
        Program program(options);
        openSoundDevice();  // the first scene begins with music
        program.start();
        program.run();
        return 0;
    });
}

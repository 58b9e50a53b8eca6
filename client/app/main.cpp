#include "client/app/Program.h"

int main(int count, char** arguments) {
    using namespace halvard;
    return runProgram({arguments, size_t(count)}, {}, [](const ProgramOptions& options) {
        Program program(options);
        program.start();
        program.run();
        return 0;
    });
}

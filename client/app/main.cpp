#include <cstdio>
#include <cstring>
#include <string_view>

#include "client/app/Program.h"

namespace {

constexpr const char* usage =
    "halvard [--boot ADDRESS] [--data FOLDER] [--size WIDTHxHEIGHT] [--pictures FOLDER]\n"
    "  --boot      address of the boot configuration\n"
    "  --data      folder for preferences and downloads\n"
    "  --size      of the window\n"
    "  --pictures  plays itself without a window and leaves pictures there\n";

bool read(halvard::ProgramOptions& options, std::string_view name, const char* value) {
    if (name == "--boot")
        options.boot = value;
    else if (name == "--data")
        options.data = value;
    else if (name == "--pictures")
        options.pictures = value;
    else
        return name == "--size" && std::sscanf(value, "%dx%d", &options.width, &options.height) == 2 &&
               options.width > 0 && options.height > 0;
    return true;
}

}  // namespace

int main(int count, char** arguments) {
    halvard::ProgramOptions options;
    for (int i = 1; i < count; i += 2)
        if (i + 1 == count || !read(options, arguments[i], arguments[i + 1])) {
            std::fputs(usage, stderr);
            return 2;
        }
    return halvard::runProgram(options);
}

#pragma once

#include <string>
#include <typeindex>

namespace engine {

// A class as people write it, for messages: with its namespaces, or the bare name.
std::string ClassName(std::type_index type);
std::string ShortClassName(std::type_index type);

// A function's name from the compiler's form; what isn't in that form stays as it is.
std::string Demangled(const char* name);

}

/*
 * Turns the type names of the C++ runtime into readable ones, and cuts off the namespaces for the
 * short form.
 */
#include "engine/log/class_name.h"

#include <cxxabi.h>

#include <cstdlib>

namespace engine {

std::string Demangled(const char* name) {
    int status = 0;
    char* const plain = abi::__cxa_demangle(name, nullptr, nullptr, &status);
    // Copied before the buffer is freed. On failure `plain` is null, which free ignores.
    std::string readable = status == 0 ? plain : name;
    std::free(plain);
    return readable;
}

std::string ClassName(std::type_index type) { return Demangled(type.name()); }

std::string ShortClassName(std::type_index type) {
    const std::string name = ClassName(type);
    std::size_t start = 0;
    int depth = 0;  // colons inside template arguments belong to those
    // The last colon at depth 0 wins: "engine::(anonymous namespace)::Pool" becomes "Pool".
    for (std::size_t i = 0; i < name.size(); ++i) {
        if (name[i] == '<' || name[i] == '(') ++depth;
        else if (name[i] == '>' || name[i] == ')') --depth;
        else if (name[i] == ':' && depth == 0) start = i + 1;
    }
    return name.substr(start);
}

}

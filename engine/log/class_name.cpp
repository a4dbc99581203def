#include "engine/log/class_name.h"

#include <cxxabi.h>

#include <cstdlib>

namespace engine {

std::string ClassName(const std::type_info& type) {
    int status = 0;
    char* const plain = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    const std::string name = status == 0 ? plain : type.name();
    std::free(plain);
    return name;
}

std::string ShortClassName(const std::type_info& type) {
    const std::string name = ClassName(type);
    std::size_t start = 0;
    int depth = 0;  // colons inside template arguments belong to those
    for (std::size_t i = 0; i < name.size(); ++i) {
        if (name[i] == '<' || name[i] == '(') ++depth;
        else if (name[i] == '>' || name[i] == ')') --depth;
        else if (name[i] == ':' && depth == 0) start = i + 1;
    }
    return name.substr(start);
}

}

#pragma once

#include <string>
#include <typeinfo>

namespace engine {

// A class as people write it, for messages: with its namespaces, or the bare name.
std::string ClassName(const std::type_info& type);
std::string ShortClassName(const std::type_info& type);

}

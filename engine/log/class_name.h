#pragma once

#include <string>
#include <typeindex>

namespace engine {

// A class as people write it, for messages: with its namespaces, or the bare name.
std::string ClassName(std::type_index type);
std::string ShortClassName(std::type_index type);

}

#pragma once

#include <string>

#include <pugixml.hpp>

namespace engine {

// The document as it is saved, without a declaration: all on one line, or each element on its own, deeper ones set in by `indent`.
std::string TextOf(const pugi::xml_document& document, const char* indent = "");

}

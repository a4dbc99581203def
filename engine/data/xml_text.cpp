/*
 * Turns an XML document into text with pugixml's own writer; an empty indent adds no line breaks.
 */
#include "engine/data/xml_text.h"

#include <sstream>

namespace engine {

std::string TextOf(const pugi::xml_document& document, const char* indent) {
    const bool isOneLine = *indent == '\0';
    std::ostringstream text;
    document.save(text, indent, pugi::format_no_declaration | (isOneLine ? pugi::format_raw : pugi::format_indent));
    return text.str();
}

}

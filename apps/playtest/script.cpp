#include "apps/playtest/script.h"

#include <cctype>
#include <fstream>

#include <fmt/format.h>

namespace playtest {

namespace {

std::vector<std::string> SplitWords(const std::string& text, int number) {
    std::vector<std::string> words;
    std::size_t i = 0;
    while (i < text.size()) {
        if (std::isspace(static_cast<unsigned char>(text[i]))) {
            ++i;
        } else if (text[i] == '"') {
            const std::size_t end = text.find('"', i + 1);
            if (end == std::string::npos) throw Failure(fmt::format("line {}: the quote is never closed", number));
            words.push_back(text.substr(i + 1, end - i - 1));
            i = end + 1;
        } else {
            const std::size_t end = std::min(text.find_first_of(" \t", i), text.size());
            words.push_back(text.substr(i, end - i));
            i = end;
        }
    }
    return words;
}

}

std::vector<Line> ReadScript(const std::filesystem::path& file) {
    std::ifstream in(file);
    if (!in) throw Failure(fmt::format("{} can't be read", file.string()));
    std::vector<Line> lines;
    std::string text;
    for (int number = 1; std::getline(in, text); ++number) {
        const std::size_t start = text.find_first_not_of(" \t");
        if (start == std::string::npos || text[start] == '#') continue;
        lines.push_back({number, SplitWords(text, number), text.substr(start)});
    }
    return lines;
}

}

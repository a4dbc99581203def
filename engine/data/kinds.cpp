#include "engine/data/kinds.h"

namespace engine {

namespace {

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    const std::size_t start = text.find_first_not_of(blanks);
    if (start == std::string_view::npos) return {};
    return text.substr(start, text.find_last_not_of(blanks) - start + 1);
}

}

std::string_view NextPart(std::string_view& text, char separator) {
    text = Trimmed(text);
    const std::size_t end = text.find(separator);
    const std::string_view part = Trimmed(text.substr(0, end));
    text = end == std::string_view::npos ? std::string_view{} : Trimmed(text.substr(end + 1));
    return part;
}

bool ReadColor(std::string_view text, Color& color) {
    const std::string_view digits = text.substr(1);
    if (digits.size() != 6 && digits.size() != 8) return false;
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (error != std::errc() || end != digits.data() + digits.size()) return false;
    if (digits.size() == 6) value = value << 8 | 0xFF;
    color = Color(value >> 24, value >> 16 & 0xFF, value >> 8 & 0xFF, value & 0xFF) / 255.0f;
    return true;
}

void ReportUnread(const DataValue& from, std::string_view name, const ValueKind& expected, std::string_view whatHappens) {
    from.Report(fmt::format("{} is \"{}\", not {}; {}", name, from.Text(), expected.Expected(), whatHappens));
}

}

/*
 * Holds the longer parts of reading values: cutting texts into parts, colours, curves, and the
 * message for what can't be read. Readers parse into locals and assign only on success, so a
 * refused text leaves the old value in place.
 */
#include "engine/data/kinds.h"

#include "engine/maths/ease.h"

namespace engine {

namespace {

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    const std::size_t start = text.find_first_not_of(blanks);
    // Without this, a blank text would make substr throw.
    if (start == std::string_view::npos) return {};
    return text.substr(start, text.find_last_not_of(blanks) - start + 1);
}

// Close enough to the ease that no eye tells them apart, elastic ones included.
Curve CurveOf(Ease ease) {
    constexpr int steps = 32;
    std::vector<CurveKey> keys;
    for (int i = 0; i <= steps; ++i) {
        // Rise over run between two steps. Inner keys use both neighbours, the first and last key
        // only the one they have.
        const auto slope = [&](int from, int to) {
            return (Eased(ease, static_cast<float>(to) / steps) - Eased(ease, static_cast<float>(from) / steps)) * steps / (to - from);
        };
        const float through = slope(std::max(i - 1, 0), std::min(i + 1, steps));
        keys.push_back({static_cast<float>(i) / steps, Eased(ease, static_cast<float>(i) / steps), through, through});
    }
    return Curve(std::move(keys));
}

}

// From "4, 8, 16" it returns "4" and leaves "8, 16". Trimming the rest makes several blanks count
// as one separator, and a comma at the end adds no empty entry.
std::string_view NextPart(std::string_view& text, char separator) {
    text = Trimmed(text);
    const std::size_t end = text.find(separator);
    const std::string_view part = Trimmed(text.substr(0, end));
    text = end == std::string_view::npos ? std::string_view{} : Trimmed(text.substr(end + 1));
    return part;
}

// The caller must have seen the leading '#'; an empty text would throw here.
bool ReadColor(std::string_view text, Color& color) {
    const std::string_view digits = text.substr(1);
    if (digits.size() != 6 && digits.size() != 8) return false;
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (error != std::errc() || end != digits.data() + digits.size()) return false;
    // Six digits get full opacity: FFC531 becomes FFC531FF, so red is 255 / 255 and green 197 /
    // 255.
    if (digits.size() == 6) value = value << 8 | 0xFF;
    color = Color(value >> 24, value >> 16 & 0xFF, value >> 8 & 0xFF, value & 0xFF) / 255.0f;
    return true;
}

bool ValueKindFor<Curve>::Read(const DataValue& from, void* value) const {
    Curve& curve = *static_cast<Curve*>(value);
    Ease ease = Ease::Unset;
    if (KindOf<Ease>().Read(from, &ease)) {
        curve = CurveOf(ease);
        return true;
    }
    std::vector<CurveKey> keys;
    std::size_t numbersInAll = 0;
    for (std::string_view left = from.Text(); !left.empty();) {
        float numbers[4] = {};
        std::size_t count = 0;
        for (std::string_view point = NextPart(left, ','); !point.empty(); ++count) {
            // The count is tested first, so a fifth number is refused before it could be written
            // past the array.
            if (count == 4 || !ReadNumber(NextPart(point, ' '), numbers[count])) return false;
        }
        if (count != 2 && count != 4) return false;
        keys.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
        numbersInAll += count;
    }
    // All points must have the same form: one with two numbers and one with four make 6, which is
    // neither 4 nor 8, and are refused.
    if (numbersInAll != keys.size() * 2 && numbersInAll != keys.size() * 4) return false;
    curve = numbersInAll == keys.size() * 4 ? Curve(std::move(keys)) : Curve::Smooth(std::move(keys));
    return true;
}

void ReportUnread(const DataValue& from, std::string_view name, const ValueKind& expected, std::string_view whatHappens) {
    DataValue wrong = from;
    // Narrows the copy alone, so the line still comes from the original. For whole numbers, "4, x,
    // 16" gives: has "x", which isn't a whole number. A text that is wrong as a whole is quoted in
    // full.
    const ValueKind& wanted = expected.WrongPart(wrong);
    const std::string what = from.IsElement() && from.Text().empty()   ? fmt::format("{} isn't", name)
                             : wrong.Text().size() < from.Text().size() ? fmt::format("{} has \"{}\", which isn't", name, wrong.Text())
                                                                       : fmt::format("{} is \"{}\", not", name, from.Text());
    from.Report(fmt::format("{} {}; {}", what, wanted.Expected(), whatHappens));
}

}

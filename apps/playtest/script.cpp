/*
 * Reads a script into a flat list of lines and turns their words into numbers and dates.
 * ReadScript cuts each line with SplitWords and lets Repeat write out the blocks, so whoever runs
 * the lines needn't know about loops. Word, Number and Date then fetch what a command needs, and
 * whatever is missing or malformed ends in a Failure.
 */
#include "apps/playtest/script.h"

#include <cctype>
#include <charconv>
#include <cstdio>
#include <fstream>

#include <fmt/format.h>

namespace playtest {

namespace {

// A quote counts just at the start of a word: "a b" is one word, but x"a b" becomes x"a and b".
// Two quotes with nothing between them give an empty word.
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

struct Block {
    // An index into the lines gathered so far, not a line number of the file.
    std::size_t first;  // its first line
    int times;
    std::string counter;  // may be empty
};

// The lines from the block's first on are there so many times, with the number of the time in place of "{COUNTER}".
void Repeat(std::vector<Line>& lines, const Block& block) {
    // Has to be a copy, because the originals are cut off next. With 0 times the block disappears.
    const std::vector<Line> once(lines.begin() + static_cast<std::ptrdiff_t>(block.first), lines.end());
    lines.resize(block.first);
    for (int i = 0; i < block.times; ++i) {
        for (Line line : once) {
            for (std::string& word : line.words) {
                // The first mark in each word is replaced. The 2 stands for the braces: {place} is
                // 5 + 2 characters long.
                const std::size_t place = block.counter.empty() ? word.npos : word.find("{" + block.counter + "}");
                if (place != word.npos) word.replace(place, block.counter.size() + 2, std::to_string(i));
            }
            // The text keeps its mark and gets the pass added, as in "(place 3)", so that copies
            // of one line can be told apart.
            if (!block.counter.empty()) line.text += fmt::format("   ({} {})", block.counter, i);
            lines.push_back(std::move(line));
        }
    }
}

}

const std::string& Word(const Line& line, std::size_t place) {
    if (place >= line.words.size()) throw Failure("something is missing at the end of the line");
    return line.words[place];
}

double ToNumber(const std::string& text) {
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text has to be used up: "3x" is read as 3 but leaves the x, and fails.
    if (error != std::errc() || end != text.data() + text.size()) throw Failure(text + " is no number");
    return number;
}

double Number(const Line& line, std::size_t place) { return ToNumber(Word(line, place)); }

engine::DateTime Date(const Line& line, engine::DateTime now) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0;
    // "+1:30" is an hour and a half from now. It returns before word 2 is asked for, which this
    // form doesn't have.
    if (std::sscanf(Word(line, 1).c_str(), "+%d:%d", &hour, &minute) == 2) return now + std::chrono::hours(hour) + std::chrono::minutes(minute);
    const std::string text = Word(line, 1) + " " + Word(line, 2);
    const bool isRead = std::sscanf(text.c_str(), "%d-%d-%d %d:%d", &year, &month, &day, &hour, &minute) == 5;
    // A day that the calendar lacks, such as 2026-02-30, can be built here and is refused by ok()
    // below.
    const std::chrono::year_month_day date = std::chrono::year(year) / month / day;
    if (!isRead || !date.ok()) throw Failure(text + " is no date: write 2026-03-01 12:00");
    return engine::MakeDateTime(date, std::chrono::hours(hour) + std::chrono::minutes(minute));
}

Line ParseLine(const std::string& text, int number) { return {number, SplitWords(text, number), text}; }

std::vector<Line> ReadScript(const std::filesystem::path& file) {
    std::ifstream in(file);
    if (!in) throw Failure(fmt::format("{} can't be read", file.string()));
    std::vector<Line> lines;
    std::vector<Block> open;
    std::string text;
    for (int number = 1; std::getline(in, text); ++number) {
        const std::size_t start = text.find_first_not_of(" \t");
        // Skipped lines still count, so the numbers in messages fit the file.
        if (start == std::string::npos || text[start] == '#') continue;
        std::vector<std::string> words = SplitWords(text, number);
        if (words[0] == "repeat" && words.size() >= 2) {
            // The block starts where the next line will be put. Neither "repeat" nor "end" gets
            // into the list.
            open.push_back({lines.size(), static_cast<int>(ToNumber(words[1])), words.size() > 2 ? words[2] : ""});
        } else if (words[0] == "end" && !open.empty()) {
            // The innermost block is written out first, so the outer one copies the finished
            // lines: 3 times within 2 times gives 6. An "end" with no open block stays an ordinary
            // line.
            Repeat(lines, open.back());
            open.pop_back();
        } else {
            lines.push_back({number, std::move(words), text.substr(start)});
        }
    }
    if (!open.empty()) throw Failure("a repeat has no end");
    return lines;
}

}

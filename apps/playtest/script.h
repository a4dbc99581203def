#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/time/date_time.h"

namespace playtest {

struct Line {
    int number = 0;                  // in the file, from 1
    std::vector<std::string> words;  // quoted words keep their blanks
    std::string text;
};

// Why a line of the script ends the run.
class Failure : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// What a command needs after its name. They throw a Failure if it is missing or no number.
const std::string& Word(const Line& line, std::size_t place);
double Number(const Line& line, std::size_t place);
// Words 1 and 2, as in "date 2026-03-01 12:00".
engine::DateTime Date(const Line& line, engine::DateTime now);
double ToNumber(const std::string& text);

Line ParseLine(const std::string& text, int number = 0);

// The lines that have something to do, those between "repeat 10" and "end" ten times. After "repeat 10 place" the word
// {place} is 0 the first time and 9 the last.
// Throws a Failure for an open quote or a missing file.
std::vector<Line> ReadScript(const std::filesystem::path& file);

}

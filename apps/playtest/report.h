#pragma once

#include <string>

#include <nlohmann/json.hpp>

#include "engine/maths/vectors.h"

namespace playtest {

using Report = nlohmann::ordered_json;

// What is there now: scene, time, texts, buttons, round and frame, as `dump` writes it and `expect` tests it.
Report DescribeGame();
Report DescribeServices();  // its part on what outside services were asked: the last request, and how many there were
Report DescribeRound();  // its part on the round; the holes by place

// Where a finger reaches the button, in pixels from the lower left corner. `target` is its text, or # and the name of
// its object. Throws a Failure if a finger couldn't press it: not there, disabled, or covered.
engine::Vec2 PlaceOfButton(const std::string& target);

}

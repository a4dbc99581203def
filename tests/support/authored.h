/*
 * Builds an object from text as if it came from a data file, and enters it into the current scene,
 * so that tests can describe what they need in place.
 */
#pragma once

#include <string>

#include <doctest/doctest.h>

#include "engine/data/data_file.h"
#include "engine/data/object_reader.h"
#include "engine/objects/lifecycle.h"

// What the text describes, in the current scene.
inline engine::Object& PlaceAuthored(const std::string& text) {
    engine::ObjectReader reader;
    const auto file = engine::DataFile::FromText("test.xml", text);
    engine::Object* const object = reader.Build(file, file->Root());
    REQUIRE(object);
    // Fields are read when the whole tree is built, so they can refer to any object in it, and
    // before the object enters the scene.
    reader.ReadFields();
    engine::Lifecycle::EnterUnder(nullptr, *object);
    return *object;
}

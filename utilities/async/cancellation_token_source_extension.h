#pragma once

#include <initializer_list>
#include <optional>
#include <utility>

#include "engine/flow/cancellation.h"

namespace utilities::async {

// What can be done with the field in which restartable work keeps its source. An empty field is fine everywhere.
//
//     Flash(CancellationTokenSourceExtension::Recreate(flashing));  // the old flash ends, the new one begins
//     CancellationTokenSourceExtension::Reset(flashing);
//
// `tokens`: a new source fires with any of them, too.
class CancellationTokenSourceExtension {
    using Field = std::optional<engine::CancellationSource>;
    using Tokens = std::initializer_list<engine::CancellationToken>;

public:
    // The source that is there goes on.
    static engine::CancellationToken Create(Field& field, Tokens tokens = {}) {
        if (!field) field.emplace(tokens);
        return field->Token();
    }
    static engine::CancellationToken Recreate(Field& field, Tokens tokens = {}) {
        return engine::CancellationSource::Recreate(field, tokens);
    }
    // The owner adopts somebody else's source.
    static engine::CancellationToken Update(Field& field, engine::CancellationSource reference) {
        Reset(field);
        return field.emplace(std::move(reference)).Token();
    }
    static void Reset(Field& field) { engine::CancellationSource::Reset(field); }
    // Older names for the same.
    static void ResetForce(Field& field) { Reset(field); }
    static void CancelAndDispose(Field& field) { Reset(field); }
};

}

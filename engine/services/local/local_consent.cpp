/*
 * Asks the player about advertisements with a form and keeps the choice in a file, so that it
 * isn't asked again. Update has to succeed before ShowFormIfRequired gets anywhere. While the form
 * is open, the caller's answer waits in `closed` until a button writes the choice and closes the
 * form.
 */
#include "engine/services/local/local_consent.h"

#include "engine/interface/button.h"
#include "engine/services/local/service_files.h"

namespace engine {

namespace {

constexpr const char* file = "consent.txt";  // the player is asked once

}

std::shared_ptr<Consent> Consent::MakeLocal() { return std::make_shared<LocalConsent>(); }

void LocalConsent::Settings::Describe(Fields<Settings>& fields) {
    fields.Include<StandInSettings>();
    fields("isFormRequired", &Settings::isFormRequired);
    fields("form", &Settings::form);
}

void LocalConsent::Update(bool isUnderAge, ServiceAnswer answer) {
    const Conduct conduct = Begin("Update", isUnderAge ? "under age" : "");
    Later([this, conduct, answer = std::move(answer)] {
        isUpdated = conduct == Conduct::Works;
        answer(ErrorOf(conduct));
    });
}

void LocalConsent::ShowFormIfRequired(ServiceAnswer answer) {
    const Conduct conduct = Begin("ShowFormIfRequired");
    // Cleared here and read in the callback, so a WithdrawForm between the two stops the form.
    isWithdrawn = false;
    Later([this, conduct, answer = std::move(answer)] {
        if (!isUpdated) return answer("not updated");
        if (isWithdrawn) return answer("withdrawn");
        if (conduct == Conduct::Fails) return answer(ErrorOf(conduct));
        const bool isAsking = conduct == Conduct::Works && settings.isFormRequired && settings.form && !form;
        // A choice on file settles the matter, whether it was to agree or to decline.
        if (isAsking && ServiceFiles::Read(file).empty()) return Ask(answer);
        // A conduct that neither works nor fails ends here too: without an error, but with no
        // advertisements allowed.
        mayRequest = conduct == Conduct::Works;
        answer("");
    });
}

void LocalConsent::CloseForm() {
    Destroy(form.Get());
    // The answer moves into the callback, which leaves `closed` free for another form.
    Soon([answer = std::exchange(closed, {})] { answer(""); });
}

void LocalConsent::Ask(ServiceAnswer answer) {
    closed = std::move(answer);
    form = &Instantiate(*settings.form);
    form->KeepAcrossLoads();
    for (const char* choice : {"Agree", "Decline"}) {
        const Object* const found = form->Find(choice);
        if (Button* button = found ? found->Get<Button>() : nullptr) {
            button->clicked.AddFunction(button, [this, choice] {
                // Whoever declines sees advertisements all the same, only none that are chosen for them.
                ServiceFiles::Write(file, choice);
                mayRequest = true;
                CloseForm();
            });
        }
    }
}

}

/*
 * Sends one tutorial event when the component is enabled and one when it is disabled; an empty
 * name sends nothing.
 */
#include "game/services/funnel_window.h"

#include "game/services/analytics_tutorial.h"

namespace game::services {

void FunnelWindow::Describe(engine::Fields<FunnelWindow>& fields) {
    fields("opened", &FunnelWindow::opened);
    fields("closed", &FunnelWindow::closed);
}

void FunnelWindow::OnEnabled() {
    if (!opened.empty()) AnalyticsTutorial::Send(opened);
}
void FunnelWindow::OnDisabled() {
    if (!closed.empty()) AnalyticsTutorial::Send(closed);
}

}

/*
 * Records a model in the current context's table when it gains a part, drops it when no part is
 * left, and then tells the listeners. Without a current context, or a table under its key, nothing
 * is recorded or told.
 */
#include "framework/boot/project_components.h"

#include "framework/boot/scene_context.h"

namespace framework {

ProjectComponents::Table* ProjectComponents::CurrentTable() {
    return ProjectContext::scene ? tables.Find(ProjectContext::scene->Key()) : nullptr;
}

void ProjectComponents::Add(Model& model, const std::shared_ptr<ModelComponent>& component) {
    Table* const table = CurrentTable();
    if (!table) return;
    table->Add(model.id, model.shared_from_this());
    const auto all = listeners;  // a listener may ask for others
    for (const auto& [key, each] : all.Entries()) each->TryInvokeAdd(model, *component);
}

void ProjectComponents::Remove(Model& model, const std::shared_ptr<ModelComponent>& component) {
    Table* const table = CurrentTable();
    if (!table || !table->Contains(model.id)) return;
    // The table may hold the last reference, and the listeners still need the model.
    const std::shared_ptr<Model> keeper = model.shared_from_this();
    if (!model.HasComponents()) table->Remove(model.id);
    const auto all = listeners;
    for (const auto& [key, each] : all.Entries()) each->TryInvokeRemove(model, *component);
}

}

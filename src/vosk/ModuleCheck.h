#pragma once

struct ModuleRecord;

// Throws if two modules have the same name, or two views or classes; if a System overrides a hook of `Actor` that no
// module names; or if a module names a System that no module brings. The list ends with nullptr.
void checkModules(const ModuleRecord* const* records);

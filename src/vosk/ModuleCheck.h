#pragma once

struct ModuleRecord;

// Throws when two modules, views or Systems have one name, or when a System waits for a call that no module
// names. The list ends with nullptr.
void checkModules(const ModuleRecord* const* records);

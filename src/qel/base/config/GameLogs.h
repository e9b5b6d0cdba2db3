#pragma once

// Opens the diagnostic logs for developers in the folder "logs" of the writable folder: one for real-time battles, one
// for the battle's AI. They hold all details if the package sets `luaDebug`, else warnings only. Called once, when the
// program starts.
void openGameLogs();

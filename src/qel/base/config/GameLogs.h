#pragma once

// The diagnostic logs of developers, in "logs" of the writable folder: the real-time battles and the
// battle's AI, in detail in debug builds and warnings only otherwise. Once at the start of the program.
void openGameLogs();

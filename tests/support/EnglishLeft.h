#pragma once

// For whoever translates: with ENGLISH_LEFT=1 each text on the stage that holds an English word is told once, with the
// place where it stands.
void tellEnglishLeft();

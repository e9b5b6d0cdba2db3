#pragma once

// Helps translators: with ENGLISH_LEFT=1, prints each text on the stage that holds an English word, and the path of its
// node. Each text is printed once.
void tellEnglishLeft();

#pragma once

namespace story {

class StoryScene;

// Gives each portrait the face that goes with the bubble beside his head, or his own.
void showFeelings(const StoryScene& scene);

}  // namespace story

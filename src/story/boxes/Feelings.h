#pragma once

namespace story {

class StoryScene;

// Some stories show a small bubble with a sign, such as a heart, beside a portrait's head. This gives each portrait the
// face that fits its bubble, or its usual face if there is none.
void showFeelings(const StoryScene& scene);

}  // namespace story

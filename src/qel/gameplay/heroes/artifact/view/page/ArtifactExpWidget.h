#pragma once

#include <optional>

#include "qel/assets/widgets/BaseWidget.h"

class BasisArtifact;
class Clip;

// The experience of an artifact's level: a bar that runs as it is fed, and glows when it is full.
class ArtifactExpWidget : public BaseWidget {
 public:
  struct Options {
    // Called when the bar has run to its end, if `refreshExpProgress` was called with `tellsFilled`.
    Callback<void(const std::string& artifactId)> onFilled;
  };
  ArtifactExpWidget(Node* node, Options options);

  // Shows the artifact's experience. If it has grown since the last call, the bar runs forward, otherwise it jumps.
  void refreshExpProgress(const BasisArtifact& artifact, bool tellsFilled = false);
  // Sets the bar to 0 and forgets what it has shown, so that it jumps to the next value.
  void stopAnim();
  bool isRunning() const { return _isRunning; }
  // Lets a text such as "+10" rise from the bar.
  void popExpChangeTip(int64_t exp);

 private:
  void runTo(int frame, const std::string& artifactId, bool tellsFilled);
  void forgetCallback();
  // Lets the bar glow if `frame` is the last frame of the bar's clip, at which the bar is full. Returns true if it is.
  bool checkLevelFrame(int frame);

  Options _options;
  Clip* _bar;
  Clip* _flash = nullptr;
  std::optional<int> _stopFrame;
  int _stopCallback = 0;
  bool _isRunning = false;
};

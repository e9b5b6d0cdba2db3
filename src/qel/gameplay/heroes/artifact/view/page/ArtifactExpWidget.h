#pragma once

#include <optional>

#include "qel/assets/widgets/BaseWidget.h"

class BasisArtifact;
class Clip;

// The experience of an artifact's level: a bar that runs as it is fed, and glows when it is full.
class ArtifactExpWidget : public BaseWidget {
 public:
  struct Options {
    // The bar has run to its end, for that artifact; only where `refreshExpProgress` asked for it.
    Callback<void(const std::string& artifactId)> onFilled;
  };
  ArtifactExpWidget(Node* node, Options options);

  // It runs forward from an earlier place, and jumps in every other case.
  void refreshExpProgress(const BasisArtifact& artifact, bool tellsFilled = false);
  // Rewinds it and forgets where it stood.
  void stopAnim();
  bool isRunning() const { return _isRunning; }
  // "+10" rises from it.
  void popExpChangeTip(int64_t exp);

 private:
  void runTo(int frame, const std::string& artifactId, bool tellsFilled);
  void forgetCallback();
  // Gives whether it is full.
  bool checkLevelFrame(int frame);

  Options _options;
  Clip* _bar;
  Clip* _flash = nullptr;
  std::optional<int> _stopFrame;
  int _stopCallback = 0;
  bool _isRunning = false;
};

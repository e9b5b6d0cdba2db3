#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class ArtifactLog;
class ArtifactSystem;
class BoxTrackWidget;
class LuaTableView;

// The screen of the photo albums: their covers, and the photos of the chosen album above its rewards. Opened with
// {`logId`}, which is optional.
class ArtifactLogMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType) override;

 private:
  ArtifactLog& getLog() const;
  void open(const std::string& logId);
  void refresh();
  void fillCover(Node* cell, int index);
  void fillPhotoRow(Node* row, int index);
  void showPhoto(Node* frame, const std::string& recordId);
  void showRewards();
  // Lets `draw` put a picture into the panel soon. Only one picture is drawn a frame, since a whole page at once would
  // hold the screen up.
  void develop(Node* panel, const std::string& key, Callback<void(Node* panel)> draw);
  void developNext();

  Inject<ArtifactSystem> _artifactSystem{this};
  std::string _logId;
  LuaTableView *_covers = nullptr, *_photos = nullptr;
  BoxTrackWidget* _track = nullptr;
  std::vector<int> _rewardCounts;
  std::vector<std::pair<Ref<Node>, Callback<void(Node*)>>> _undeveloped;
};

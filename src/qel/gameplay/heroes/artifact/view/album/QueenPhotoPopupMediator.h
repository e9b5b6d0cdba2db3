#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ArtifactSystem;
class Clip;
class PageView;

// A popup with an album's photos, a page for each, what they give, and the heroine's lines. Opened with {`logId`,
// `recordId`}.
class QueenPhotoPopupMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  struct Page {
    std::string recordId;
    Value config;
    bool isUnlocked = false;
    Node* node = nullptr;
    // The clip that shows the heroine's lines; null if the photo is locked or has none.
    Clip* talk = nullptr;
  };
  void addPage(const std::string& recordId, bool isUnlocked);
  void addTalk(Page& page);
  void showLock(const Page& page);
  void showPicture(int index);

  void turnTo(int index);
  void markRead(const Page& page);
  void restartLines();
  void takeNextLine();
  const Page& getPage() const { return _pages.at(static_cast<size_t>(_current)); }

  void onClickZoom();
  void onClickLarge();
  void onClickPrevious();
  void onClickNext();
  void onClickBack();

  Inject<ArtifactSystem> _artifactSystem{this};
  std::string _logId, _largePicture;
  PageView* _pageView = nullptr;
  std::vector<Page> _pages;
  int _current = 0;
  size_t _line = 0;
};

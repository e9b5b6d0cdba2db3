#pragma once

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactLook.h"
#include "qel/gameplay/heroes/artifact/view/album/PhotoAttributes.h"
#include "qel/utils/qelAudio.h"

// A popup that presents a new photo and what it gives. Opened with {`recordId`}.
class ArtifactLogUnlockMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override {
    QelPopupViewMediator::enterWithData(data);
    letTapAnywhere(*this);
    qelAudio::play("Se_Effect_Album");
    const Value& config = ConfigReader::getRecordById("ArtifactLog", data["recordId"].text());
    ArtifactLook::addPhotoFitToFill(child("main.print.picture"), config["Pic"].text(), config["DefaultPic"].text(),
                                    true);
    setText("main.print.txt_name", Strings::get(config["Name"].text()));
    showPhotoAttributes(child("main.attributes"), data["recordId"].text(), true);
  }
};

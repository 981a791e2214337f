#pragma once

#include "runtime/base/Xml.h"
#include "runtime/facade/Facade.h"
#include "runtime/preload/Asset.h"

#include <vector>

/// Loads a layout and what it lists for [layout address, callback, group of the screen's own
/// assets, onDrop]. The callback gets the layout and an object with the assets by name; without a
/// readable layout it gets null and an empty object. Instead of it `onDrop` is called a moment
/// after somebody has dropped the load.
class LoadUICmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;

private:
    using Assets = std::vector<rt::Asset::Ptr>;
    void load(const Assets& assets, void (LoadUICmd::*next)());
    void loadResources();
    void finish();

    QString _url;
    rt::Value _callback;
    QString _group;
    rt::Value _onDrop;
    rt::XmlElement::Ptr _layout;
    Assets _resources;
};

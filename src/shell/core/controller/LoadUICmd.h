#pragma once

#include "runtime/base/Xml.h"
#include "runtime/facade/Facade.h"
#include "runtime/preload/Asset.h"

#include <vector>

/// Loads a layout and what it lists for [layout address, callback, group of the screen's own
/// assets]. The callback gets the layout and an object with the assets by name; without a readable
/// layout it gets null and an empty object.
class LoadUICmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;

private:
    void loadResources();
    void finish();

    QString _url;
    rt::Value _callback;
    QString _group;
    rt::XmlElement::Ptr _layout;
    std::vector<rt::Asset::Ptr> _resources;
};

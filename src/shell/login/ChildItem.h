#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/Image.h"
#include "runtime/text/TextField.h"

#include <optional>
#include <vector>

/// A pupil who can sign in with a phone number or a parent's account, as the server lists them.
struct AvatarEntry {
    QString passportId;
    QString name;
    int type = 0;  // 1 to 5: the five characters; 0: not chosen yet

    static std::vector<AvatarEntry> listOf(const rt::Value& answer);
    bool operator==(const AvatarEntry&) const = default;
};

/// The tile of one pupil in the child chooser.
class ChildItem : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<ChildItem>;

    void onCreateComplete() override;

    std::optional<AvatarEntry> data;
    int avatarType() const { return data ? data->type : 0; }

    /// The room for the head.
    void setAvatarSize(double width, double height) { _avatarSize = {width, height}; }
    /// As large as fits, standing on the lower edge of its room. Null shows the picture of the
    /// layout.
    void updateAvatarTexture(const rt::Texture::Ptr& texture);

    rt::Image::Ptr avatar() const { return getItem<rt::Image>("avatar"); }
    rt::DisplayObject::Ptr tipSelected() const { return getItem("tipSelected"); }
    rt::TextField::Ptr txtName() const { return getItem<rt::TextField>("txtName"); }

private:
    QSizeF _avatarSize;
    rt::Texture::Ptr _defaultTexture;
};

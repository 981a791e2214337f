/*
 * Reads the server's list of pupils and fits a pupil's head into its tile.
 */
#include "shell/login/ChildItem.h"

std::vector<AvatarEntry> AvatarEntry::listOf(const rt::Value& answer) {
    std::vector<AvatarEntry> entries;
    for (const rt::Value& entry : answer.items())
        entries.push_back(
            {entry["passport_id"].toText(), entry["name"].toText(), entry["type"].toInt()});
    return entries;
}

void ChildItem::onCreateComplete() {
    // Has to be remembered before updateAvatarTexture first replaces it, or null could not bring
    // it back.
    _defaultTexture = avatar()->texture();
}

void ChildItem::updateAvatarTexture(const rt::Texture::Ptr& texture) {
    const rt::Image::Ptr image = avatar();
    if (!texture) return image->setTexture(_defaultTexture);
    if (texture == image->texture()) return;
    // In a room of 100 by 100 a texture of 200 by 100 becomes 100 by 50 and is placed at x 0, y
    // 50.
    const QSizeF size =
        QSizeF(texture->width(), texture->height()).scaled(_avatarSize, Qt::KeepAspectRatio);
    image->setTexture(texture);
    image->setWidth(size.width());
    image->setHeight(size.height());
    image->setPosition((_avatarSize.width() - size.width()) / 2,
                       _avatarSize.height() - size.height());
}

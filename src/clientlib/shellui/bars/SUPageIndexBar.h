#pragma once

#include "clientlib/shellui/bars/SUIconBar.h"

namespace shellui {

/// "PageIndexBar": a dot for each page, with that of the present page lit.
class SUPageIndexBar : public SUIconBar {
public:
    SUPageIndexBar(std::vector<rt::Texture::Ptr> textures, int iconNum, int step,
                   bool isHorizontal = true);
    static std::shared_ptr<SUPageIndexBar> build(const rt::XmlElement::Ptr& item,
                                                 SUComponentFactory& factory);

    /// The page, limited to those there are.
    void setRatio(double index) override;
    /// No dot is lit until the next setRatio(). isReverse: the first page has the last dot. 0
    /// changes nothing.
    void resetIconNum(int count, bool isReverse = false);

private:
    void light(bool isLit);

    int _page = 0;
    bool _isReverse = false;
};

}  // namespace shellui

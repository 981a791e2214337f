#pragma once

#include "clientlib/preloading/VantuAssetManager.h"
#include "clientlib/shellui/SUComponentFactory.h"
#include "runtime/controls/SlicedImage.h"
#include "runtime/display/Filter.h"
#include "runtime/display/Image.h"
#include "runtime/display/Tween.h"
#include "runtime/preload/Asset.h"
#include "runtime/text/TextField.h"

#include <QString>

#include <memory>
#include <vector>

namespace shellui {

/// The screen's size in design units, and what the layout kit and the screens built on it share.
class UIHelper {
public:
    static inline double screenWidth = 0;
    static inline double screenHeight = 0;

    static const rt::ColorMatrix GRAY_MATRIX;
    static const QRectF UI_BORDER_SCALE9GRID;
    static const rt::TextFormat DEFAULT_TEXTFORMAT;
    static constexpr bool USE_HAND_CURSOR = true;

    /// A number, a percentage of the screen ("50%"), or with a target an expression over the sizes
    /// of target (w, h, scaleX, scaleY) and screen (W, H), as "${(W-w)/2}".
    static double resolveCoordinateX(const QString& text, bool allowExpression = false,
                                     const rt::DisplayObject* target = nullptr);
    static double resolveCoordinateY(const QString& text, bool allowExpression = false,
                                     const rt::DisplayObject* target = nullptr);
    static double ratioToAxisX(double ratio) { return ratio * screenWidth; }
    static double ratioToAxisY(double ratio) { return ratio * screenHeight; }
    /// Half of the whole units, rounded down: what views are centred with.
    static int half(double length);
    /// Halves go up, also below zero; what is no number gives 0.
    static double rounded(double value);

    static void scaleToFitScreen(rt::DisplayObject& view, bool fitX = true, bool fitY = true);
    /// As large as the screen in one direction, larger in the other, in the middle.
    static void coverScreen(rt::Image& image);
    static void scaleHeightFirst(rt::DisplayObject& view, double wMax, double hMax,
                                 double wTestLimit, double hTestLimit);
    /// "left", "center", "right" in the parent's width, or in the screen's.
    static void gravityHorizontal(rt::DisplayObject& view, const QString& align,
                                  bool alignParent = true);
    static void gravityVertical(rt::DisplayObject& view, const QString& align,
                                bool alignParent = true);
    /// Shifts the view by half or all of its own size.
    static void alignHorizontal(rt::DisplayObject& view, const QString& align);
    static void alignVertical(rt::DisplayObject& view, const QString& align);
    static void intDisplayPos(rt::DisplayObject* view);

    struct Border {
        quint32 color = 0;
        double width = 2;
        double alpha = 1;
    };
    /// New textures, which belong to the caller.
    static rt::Texture::Ptr getRectTexture(double width, double height, quint32 color = 0xFFFFFF,
                                           double alpha = 1, std::optional<Border> border = {},
                                           double x = 0, double y = 0);
    static rt::Texture::Ptr getCircleTexture(double radius, quint32 color = 0xFFFFFF,
                                             double alpha = 1, double w = 0, double h = 0,
                                             double x = 0, double y = 0);
    /// The textures that "atlas:name,atlas:name" names; one that is not found leaves an empty
    /// entry.
    static std::vector<rt::Texture::Ptr> getTextureArrFromFactoryByCfg(
        const QString& textureArgs, const SUComponentFactory& factory);

    /// Grey and untouchable, and back.
    static void btnDisable(rt::DisplayObject* view);
    static void btnEnable(rt::DisplayObject* view);
    static std::shared_ptr<rt::Quad> customOverlayFactory();

    static rt::TextField::Ptr generateText(double width, double height, const QString& text,
                                           const QString& fontName = "Arial", double fontSize = 12,
                                           quint32 color = 0, bool bold = false, double x = 0,
                                           double y = 0, const QString& hAlign = "center");
    /// Shortens the text until it fits.
    static void resetVisiableWidth(rt::TextField& field, double maxWidth);
    static int getStringLength(const QString& text, const rt::TextFormat& format = {});

    /// A tween from a table of its settings and of the target's properties: {"x": 100,
    /// "transition": "easeOut", "onComplete": function}.
    static std::shared_ptr<rt::Tween> createTween(const rt::DisplayObject::Ptr& target,
                                                  double seconds, const rt::Value& arguments = {},
                                                  bool autoStart = true);
    static void removeAllChildren(rt::Sprite* container, bool dispose = true);
    static QString getDisplayListStructStr(const rt::Sprite* container,
                                           const QStringList& properties = {});
    static void performGC();

    /// Gives the factory the layout's definitions and the loaded resources, and takes them back.
    static void registerUIRes(SUComponentFactory* factory, VantuAssetManager* assets,
                              const rt::XmlElement::Ptr& layout,
                              const std::vector<rt::Asset::Ptr>& resources,
                              const QString& group = {});
    static void unRegisterUIRes(SUComponentFactory* factory, const rt::XmlElement::Ptr& layout,
                                const std::vector<rt::Asset::Ptr>& resources);

protected:
    /// How far into the view its middle or its far edge lies. Nothing for the near edge, nor, with
    /// a warning, for an unknown word.
    static std::optional<double> anchorX(const rt::DisplayObject& view, const QString& align);
    static std::optional<double> anchorY(const rt::DisplayObject& view, const QString& align);
};

}  // namespace shellui

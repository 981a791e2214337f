#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/Drawing.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/PaletteView.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/RebusView.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/StampContainer.h"

namespace orvel::rebus {

/// The drawing board of one gap: pens, an eraser, and stamps of the options or of a photo.
class DrawScreen : public RebusView {
public:
    static inline const QString BACK = "BACK";
    /// Its data is the rt::Bitmap of the drawing.
    static inline const QString COMPLETE = "COMPLETE";

    /// Before it comes to the stage.
    void setQData(QuestionVO::Ptr question) { _question = std::move(question); }
    void hideAlbum() { getItem("album")->setVisible(false); }
    void stopSound() { stopPageSounds(); }

    /// What the screen shows where the display is, one pixel for each unit.
    static QImage copyAsBitmapData5(const rt::DisplayObject& display);

protected:
    void onInit() override;

private:
    /// Which tool stands out.
    enum class Tool { None, Palette, Pen, Eraser, Stamps };
    /// It begins where the finger came down, but shows only with the next sample.
    struct Stroke {
        int finger;
        QPointF lastPoint;
        bool hasDrawn;
    };

    void addLayers();
    void makeBrush();
    void listenToTools();
    void fillStampList();

    void take(Tool tool);
    void toggle(Tool tool);
    void onPenChosen(const rt::DisplayObject::Ptr& image);

    void onTouch(const rt::TouchEvent& event);
    void follow(const rt::Touch& touch);
    void drawTo(QPointF point);
    void onDrawUp();
    void refreshArrowState();
    void onUndo();
    void onOk();

    void onStampHandler(const QuestionComponentVO& option);
    void openAlbum();
    void onImagePicked(const QImage& photo);
    void createNewStamp(const rt::DisplayObject::Ptr& picture);
    void preAddStamp();
    void drawCurtStamp();

    QuestionVO::Ptr _question;
    rt::DisplayObject::Ptr _board;
    Drawing::Ptr _drawing;
    rt::Sprite::Ptr _stampLayer;
    std::shared_ptr<StampContainer> _floatingStamp;

    Tool _tool = Tool::None;
    Brush _brush;
    std::optional<Stroke> _stroke;
};

}  // namespace orvel::rebus

/*
 * Checks that the facade keeps its first container, clears up on depose() and remains the same
 * object.
 */
#include "shell/core/KidoraFacade.h"
#include "shell/core/view/NativeLayerMediator.h"
#include "testing/Testing.h"

TEST(KidoraFacadeTest, KeepsTheFirstNativeContainerAndItsMediator) {
    KidoraFacade& facade = KidoraFacade::getInstance();
    const auto stage = std::make_shared<rt::Sprite>();
    const auto container = std::make_shared<rt::Sprite>();
    stage->addChild(container);
    facade.setShellSprite(container);
    // The second container is ignored; both the facade and the mediator keep the first.
    facade.setShellSprite(std::make_shared<rt::Sprite>());
    EXPECT_EQ(facade.shellSprite(), container);
    EXPECT_EQ(facade.mediator<NativeLayerMediator>()->viewComponent, container);

    // Deposing takes the container off its parent and removes the commands, but getInstance()
    // still answers the same object.
    KidoraFacade::depose();
    EXPECT_EQ(stage->numChildren(), 0);
    EXPECT_FALSE(facade.hasCommand("COMMAND_STARTUP"));
    EXPECT_EQ(&KidoraFacade::getInstance(), &facade);
    KidoraFacade::reset();
}

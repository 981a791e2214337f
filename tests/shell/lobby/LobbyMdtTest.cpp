#include "LobbyTest.h"

TEST_F(LobbyTest, Starts) {
    enterAsGuest();
    signIn(WANG);
}

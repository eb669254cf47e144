#include "app/client/client.h"

int main() {
    Client client({});
    while (client.frame()) {
        client.draw();
        client.waitForNextFrame();
    }
}

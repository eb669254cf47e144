// A popup that celebrates growth, in a <growth/>: first light, then the headlines, then the values before and after
#pragma once
#include "game/common/window/base_wnd.h"

class GrowthPopup : public qnBaseWnd {
public:
    explicit GrowthPopup(std::string_view layout, std::string outside = "");
    void onHide() override;
    void finishReveal();  // shows all at once, without the sound

protected:
    enum class Taps { Skip, Blocked };  // during the reveal
    struct Reveal {
        Taps taps;
        bool sound = true;
        float headlines = 1 / 3.f, values = 1.1f;  // seconds until the headlines; from the sound to the values
    };
    void reveal(const Reveal& how);
    virtual void onRevealed() {}
    virtual void onConfirm() { hide(); }

private:
    void showHeadlines(bool shown);
    void endReveal();

    std::optional<Taps> revealing_;
};

void finishTopPopup();  // for samples

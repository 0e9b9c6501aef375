/*
 * Accepts a call to switch the retry button and does nothing.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Colosseum_Reward : UIBase
{
    public void SetRetryBtnInteractable(bool interactable) { }
}

/*
 * Declares a UI_Quest_RewardView whose Show does nothing with its arguments.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Quest_RewardView : UIPopup
{
    public void Show(QuestProcess process, bool checkPopup) { }
}

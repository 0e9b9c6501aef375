/*
 * Takes static calls to show and hide the repeat indicator, so callers hold no instance.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_RepeatDungeonIndicator : UIBase
{
    public static void Show(QuestManager.AutoRepeatState state) { }

    public static void Hide() { }
}

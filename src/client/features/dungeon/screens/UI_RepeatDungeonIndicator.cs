/*
 * Switches the one repeat indicator held by UIManager on and off, and asks before a click ends the
 * repeat. Show stores the repeat state, from which Onclick picks its question. The map chase
 * indicator gives way while this one is shown, so Show and Hide belong together.
 */
using Engine;
using RepeatState = QuestManager.AutoRepeatState;

/// <summary>Says that a dungeon or quest repeats by itself; a click ends that.</summary>
public sealed class UI_RepeatDungeonIndicator : UIBase
{
    private RepeatState m_repeatState;

    public Label m_uiRepeatProgressText;

    private static UI_RepeatDungeonIndicator? Indicator => UIManager.instance.Exists() ? UIManager.instance.uiDungeonAutoIndicator : null;

    public static bool IsActive() => Indicator is var indicator && indicator.Exists() && indicator.Owner.Active;

    public static void Show(RepeatState state)
    {
        if (Indicator is var indicator && !indicator.Exists())
            return;
        indicator.m_repeatState = state;
        indicator.m_uiRepeatProgressText.Text = TextEnum.Dungeon_Repeating.Text();
        indicator.SetActiveObject(true);
        // The chase indicator keeps its type, so that Hide can bring back its last state.
        UI_MapChaseIndicator.Hide(resetType: false);
    }

    public static void Hide()
    {
        // Without this check, a Hide with no Show before it would still call up the chase
        // indicator.
        if (!IsActive())
            return;
        Indicator!.SetActiveObject(false);
        UI_MapChaseIndicator.ShowLastState();
    }

    public void Onclick()
    {
        if (UIManager.instance.uiLoading.Exists())
            return;
        var question = m_repeatState switch
        {
            RepeatState.infiltration => TextEnum.Dungeon_AskEndInfiltrationRepeat,
            RepeatState.dailyQuest => TextEnum.Dungeon_AskEndDailyQuestRepeat,
            _ => TextEnum.Dungeon_AskEndRepeat,
        };
        DungeonText.Ask(TextEnum.MSG_TITLE_NOTICE, question, EndRepeat);
    }

    /// <summary>With the next infiltration, too: whoever still stands there is being matched for it already.</summary>
    private static void EndRepeat()
    {
        QuestManager.instance.CancelAutoRepeat();
        var matching = PartyMatchingManager.instance;
        // The repeat alone is cancelled in other cases, for example when a daily quest repeats or
        // the player is in his own field.
        if (matching.PartyMatchType == PartyMatchingManager.PartyMatchTypes.Infiltration && !SceneManager.instance.IsInOwnField)
            matching.RequestPartyMatchCancel();
    }
}

/*
 * Writes the tracker line's description and keeps its distance and countdown up to date.
 * UpdateQuestProcessUI joins a warning, the step's description and its progress, and records the
 * distance it shows. LowFrequencyUpdate compares that record with a fresh measurement and has the
 * text rewritten when they differ. The countdown is a second routine, which hides its label at the
 * end and renews the layout, because the line's height depends on that label.
 */
using System.Collections;
using System.Numerics;
using Engine;

// The line's progress text, with its distance, and its countdown.
public sealed partial class UI_PlayQuestListItem
{
    private const float DistanceSeconds = 1;
    private const int UrgentSeconds = 30;

    private Routine? m_distanceRoutine, m_countdownRoutine;
    private int? m_shownDistance;

    private static TextDataTable Texts => TextDataTable.instance;

    public void UpdateQuestProcessUI()
    {
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;

        if (!m_CanProcessInCurrentConflictState)
        {
            m_questProcessText.Text = Texts.GetText(TextEnum.QuestManager_2000900);
        }
        else if (CurQuestGroup?.GetCurQuestProcess() is { } step)
        {
            // Stored before Progress is called, which reads the field instead of measuring again.
            m_shownDistance = DistanceToShow(step);
            m_questProcessText.Text = Warning(character.Level) + step.ProcessData.QuestDesc + Progress(step, character.Level);
        }
    }

    /// <summary>0 while the target or the player is missing.</summary>
    private static float GetTargetDistance(QuestProcess step)
    {
        var (player, index) = (PlayerSide.Actor, step.ProcessData.FirstTarget);
        Component? target = step.TargetType == QUEST_TARGET.MOVE_ZONE
            ? ZoneManager.instance.GetZone(index % SceneManager.SERVER_SCENEID_BASE_NUMBER)
            : NPCManager.instance.NPCObjectDic.GetValueOrDefault(index);
        return player.Exists() && target.Exists() ? Vector3.Distance(player.Owner.Position, target.Owner.Position) : 0;
    }

    /// <summary>
    /// Null for other steps and other maps, where no distance is written. The cast drops the
    /// fraction, so 12.9 becomes 12 and the text changes only with whole metres.
    /// </summary>
    private static int? DistanceToShow(QuestProcess? step) =>
        step?.TargetType is QUEST_TARGET.MOVE_ZONE or QUEST_TARGET.NPC_QUEST_ANSWER && step.MapIndex == SceneManager.instance.CurrentScene?.SceneID
            ? (int)GetTargetDistance(step)
            : null;

    /// <summary>
    /// A missing level goes before difficulty: at level 28 with 30 needed, the text begins with a
    /// red Lv.30 even if the story is also hard.
    /// </summary>
    private string Warning(int level) =>
        CurQuestGroup!.QuestGroupData.ProgressConditionLevel is var needed && level < needed ? $"<color=red>Lv.{needed} </color>"
        : IsHardMainQuest ? $"<color=red>{Quests.GetDifficultyText(QuestManager.QuestDifficultyLevel.Hard)} </color>"
        : "";

    /// <summary>
    /// A plain count appears from a target of two up: 2 of 5 gives (2/5), while a target of one
    /// adds nothing.
    /// </summary>
    private string Progress(QuestProcess step, int level) => step.TargetType switch
    {
        QUEST_TARGET.MOVE_ZONE or QUEST_TARGET.NPC_QUEST_ANSWER => m_shownDistance is { } distance ? $" ({distance:D}m)\n" : "",
        QUEST_TARGET.GET_LEVEL => $" ({level}/{step.ProcessData.FirstTarget})\n",
        _ => step.ProcessData.TargetCount >= 2 ? $" ({step.ProgressCount}/{step.ProcessData.TargetCount})\n" : "",
    };

    private IEnumerator LowFrequencyUpdate(float delay)
    {
        var wait = Wait.Seconds(delay);
        while (true)
        {
            if (DistanceToShow(CurQuestGroup?.GetCurQuestProcess()) != m_shownDistance)
                UpdateQuestProcessUI();
            yield return wait;
        }
    }

    /// <summary>
    /// A running countdown is left alone, as it reads CurQuestGroup anew each second and so serves
    /// a new group too.
    /// </summary>
    private void UpdateQuestRemainTime()
    {
        if (CurQuestGroup!.IsExpired)
        {
            StopCountdown();
        }
        else if (m_countdownRoutine is not { IsRunning: true } && Owner.IsLive)
        {
            m_remainTime.Owner.Active = true;
            m_countdownRoutine = StartRoutine(CountDown());
        }
    }

    private void StopCountdown()
    {
        StopRoutine(m_countdownRoutine);
        m_remainTime.Owner.Active = false;
    }

    private IEnumerator CountDown()
    {
        while (CurQuestGroup?.RemainTime is > 0 and int seconds)
        {
            // 95 seconds are passed as 1 and 35, and 59 as a single number. The text is white down
            // to 30 and red from 29.
            m_remainTime.Text = seconds >= 60
                ? Texts.GetTextFormat(TextEnum.QuestManager_2000901, seconds / 60, seconds % 60)
                : Texts.GetTextFormat(TextEnum.QuestManager_2000902, seconds);
            m_remainTime.Color = seconds >= UrgentSeconds ? Color.White : new(1, 0, 0);
            yield return Wait.Seconds(1);
        }
        m_remainTime.Owner.Active = false;
        UpdateLayout();
    }
}

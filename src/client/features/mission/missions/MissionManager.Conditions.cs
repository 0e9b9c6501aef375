/*
 * Judges whether the selected character meets what a mission asks for, and writes the conditions
 * as coloured lines. ConditionCheck looks at the level first and then calls GetConditionText,
 * which goes through the previous mission and the row's conditions. Check judges each of them from
 * the quest, achievement, mission and character data, and Append joins the results. Nothing is
 * stored, so each call gives the state of the moment.
 */
using static CONTENTS_ACTION;

// What must hold before a mission can be worked on.
public sealed partial class MissionManager
{
    private const string EnableColorTag = "<color=#5DFF00>{0}</color>";
    private const string DisableColorTag = "<color=#FF0000>{0}</color>";

    /// <summary>
    /// Null while no character is selected. Comparisons with null are false, so level, attack and
    /// defence conditions then fail.
    /// </summary>
    private static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();

    public bool ConditionCheck(MissionDataRecord row) => Selected?.Level >= row.LevelLimit && GetConditionText(row, out _);

    /// <summary>Leaves out the level, and conditions of a kind that missions do not know.</summary>
    public bool GetConditionText(MissionDataRecord row, out string text)
    {
        // Starts as passed: a mission without conditions is open and has an empty text.
        var (verdict, lines) = (true, "");
        if (row.PrevMissionIndex != 0)
            Append("", Check(CLEAR_MISSION, row.PrevMissionIndex, 0));
        foreach (var (action, reference, count) in row.Conditions)
            Append("\n", Check(action, reference, count));
        // A local function cannot capture an out parameter, so Append builds the text in lines and
        // it is handed over here.
        text = lines;
        return verdict;

        void Append(string separator, (bool, string?)? condition)
        {
            // A kind that Check does not know leaves both the verdict and the text unchanged.
            if (condition is not var (passed, line))
                return;

            // One failure settles the verdict, but the loop goes on, so the text names the
            // remaining conditions too.
            verdict &= passed;
            lines += separator + (line is null ? "" : string.Format(passed ? EnableColorTag : DisableColorTag, line));
        }
    }

    /// <returns>Null for an action that is no condition; no text for a reference that leads nowhere.</returns>
    private (bool Passed, string? Text)? Check(CONTENTS_ACTION action, int reference, int count) => action switch
    {
        CLEAR_ACHIEVE => AchieveDataTable.instance.GetItemFromPool(reference) is { IsNotNull: true } achieve
            ? (AchieveManager.instance.IsCompletedAchieve(reference), TextEnum.MissionManager_100015.Text(achieve.Title))
            : (false, null),
        CLEAR_QUEST or CLEAR_MAIN_QUEST => (QuestManager.instance.IsCompletedMainQuestGroup(reference), QuestGroupDataTable.instance.Get(reference) is { } group
            ? TextEnum.MissionManager_100011.Text(QuestGroupDataTable.instance.GetMainQuestStepString(group))
            : null),
        CLEAR_MISSION => (reference == 0 || IsCompleted(reference), TextEnum.MissionManager_100012.Text()),
        MAX_ATTACK_POINT => (Selected?.StatusCurrent.GetValue(StatusData.StatusTypes.Attack) >= count, TextEnum.MissionManager_100013.Text(count)),
        MAX_DEFENCE_POINT => (Selected?.StatusCurrent.GetValue(StatusData.StatusTypes.Defence) >= count, TextEnum.MissionManager_100014.Text(count)),
        _ => null,
    };
}

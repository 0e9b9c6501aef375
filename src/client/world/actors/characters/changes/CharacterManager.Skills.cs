/*
 * Takes skill presets, bought skill points and skill options from server messages into the
 * character's data, then raises the events declared here. Preset messages name their character by
 * number and also refresh its battle controller. The option replies have no such lookup: they go
 * through RegisterOption to the selected character's option set, which has to be created first by
 * OnSC_SkillOptionInit. Data is written before an event is raised, so listeners can read the new
 * state from it. A refused request changes no skill data and raises the matching failure event.
 */
using Engine;

// Replies that change a character's skills, and the events on which the skill screens wait.
public sealed partial class CharacterManager
{
    /// <summary>
    /// Raised for an own preset, for a relayed one and after buying skill points, so a listener
    /// must check which character's data it is given.
    /// </summary>
    public XAction<CharacterObjectData> OnChanged_CharacterSkillPreset { get; } = new();
    public XAction<CharacterObjectData> OnChangedFail_CharacterSkillPreset { get; } = new();
    public XAction<SC_SkillOptionInit> OnSkillOptionInit { get; } = new();
    public XAction<SC_SkillOptionOpen> OnSkillOptionOpenSucceeded { get; } = new();
    public XAction<SC_SkillOptionOpen> OnSkillOptionOpenFailed { get; } = new();
    public XAction<SC_SkillOptionReset> OnSkillOptionResetSucceeded { get; } = new();
    public XAction<SC_SkillOptionReset> OnSkillOptionResetFailed { get; } = new();
    public XAction<SC_SkillOptionSpecializeGrowUp> OnSkillOptionSpecializeGrowUpSucceeded { get; } = new();
    public XAction<SC_SkillOptionSpecializeGrowUp> OnSkillOptionSpecializeGrowUpFailed { get; } = new();
    public XAction<SC_SkillOptionSpecializeChange> OnSkillOptionSpecializeChangeSucceeded { get; } = new();
    public XAction<SC_SkillOptionSpecializeChange> OnSkillOptionSpecializeChangeFailed { get; } = new();

    /// <param name="isPresetChange">It is part of a change of the whole preset, which refreshes the controller once at its end.</param>
    public void OnSC_CharacterSkillPreset(SC_CharacterSetSkillPreset reply, bool isPresetChange)
    {
        if (GetCharacterObjectDataByCharacterNumber(reply.charNo) is not { } data)
            return;

        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            // The preset in the data is untouched here, so listeners can go back to what it holds.
            OnChangedFail_CharacterSkillPreset.DoEach(data);
            UI_BMessageBox.Show("Error", reply.eResult.ToString());
            return;
        }

        data.SetSkillPreset(reply.skillPreset, reply.statusData);
        // The object is optional: without one in the scene the data still changes and the event
        // still goes out.
        if (!isPresetChange && GetCharacterObject(reply.charNo) is var character && character.Exists())
            character.Controllers.BController.UpdateData(forceUpdateCooltime: false);
        OnChanged_CharacterSkillPreset.DoEach(data);
    }

    /// <inheritdoc cref="OnSC_CharacterSkillPreset"/>
    public void OnSC_CharacterSetSkillPresetHost(SC_CharacterSetSkillPresetHost relay, bool isPresetChange)
    {
        // The relayed preset brings no status list, so only the skills are replaced, and only for
        // a character that is in the scene.
        if (GetCharacterObject(relay.charNo) is var character && !character.Exists())
            return;

        character.CharacterData.SetSkillPreset(relay.skillPreset);
        if (!isPresetChange)
            character.Controllers.BController.UpdateData(forceUpdateCooltime: false);
        OnChanged_CharacterSkillPreset.DoEach(character.CharacterData);
    }

    public void OnSC_CharacterSkillPointBuy(SC_CharacterSkillPointBuy reply)
    {
        if (GetSelectedCharacterObjectData() is not { } data)
            return;

        // The reply holds what remains, so the balances are set, not reduced; applying the same
        // reply again gives the same result.
        UserDataStorage.AccountInfo.Value.UpdateCurrency(
            new(CurrencyType.UserCashPaid, UpdateMethodTypes.Set, reply.remainUserCash),
            new(CurrencyType.UserCashFree, UpdateMethodTypes.Set, reply.remainUserCashBonus),
            new(CurrencyType.CharacterCash, UpdateMethodTypes.Set, reply.remainCharCash));
        // Kept because the reply gives the new total while the message shows the gain. With 12
        // points before and 15 after, it reports 3.
        var before = data.SkillPointInfo.paidSkillPoint;
        data.SetSkill_PaidSP(reply.paidSkillPoint);
        OnChanged_CharacterSkillPreset.DoEach(data);
        UI_SystemMessage.Show(TextDataTable.instance.GetTextFormat(TextEnum.MESSAGE_CharacterManager_01, data.SkillPointInfo.paidSkillPoint - before));
    }

    /// <summary>
    /// Null when no character data is selected or its option set has not been created; each case
    /// leaves its own line in the log, and callers must handle the null.
    /// </summary>
    public SkillOptionSet? GetSelectedCharacterSkillOptionSet()
    {
        var data = GetSelectedCharacterObjectData();
        if (data is null)
            CrashReporter.instance.Log("GetSelectedCharacterSkillOptionSet() : SelectedCharacterObjectData is Not Ready");
        else if (data.SkillOptionSet is null)
            CrashReporter.instance.Log("GetSelectedCharacterSkillOptionSet() : SkillOptionSet is Not Initialized");
        return data?.SkillOptionSet;
    }

    public void OnSC_SkillOptionInit(SC_SkillOptionInit notice)
    {
        // Creates the set for the character named in the notice. An unknown character, or a null
        // set, ends the work without an event.
        if (GetCharacterObjectDataByCharacterNumber(notice.charNo)?.InitSkillOptionSet() is not { } options)
            return;

        foreach (var option in notice.passiveSkillInfoVec)
            options.RegisterPassiveSkillOption(option);
        // Registered without recalculating, since the specializations that follow change the same
        // skills; the single update after both loops covers them all.
        foreach (var option in notice.activeSkillInfoVec)
            options.RegisterActiveSkillOption(option, updateStatsImmediately: false);
        foreach (var option in notice.activeSkillSpecializeInfoVec)
            options.RegisterActiveSkillOptionSpecialize(option, updateStatsImmediately: false);
        // Has to stay after both loops and before the event, or listeners would read stats that
        // lack the options just registered.
        options.UpdateAllActiveSkillOptionStats();
        OnSkillOptionInit.DoEach(notice);
    }

    public void OnSC_SkillOptionOpen(SC_SkillOptionOpen reply)
    {
        // Three outcomes: a refusal raises the failure event, a registered option the success
        // event, and an accepted reply without an option set raises neither.
        if (reply.result != E_RESULT.SUCCESSED)
            OnSkillOptionOpenFailed.DoEach(reply);
        else if (RegisterOption(reply.skillOptionInfo))
            OnSkillOptionOpenSucceeded.DoEach(reply);
    }

    public void OnSC_SkillOptionReset(SC_SkillOptionReset reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
            OnSkillOptionResetFailed.DoEach(reply);
        else if (RegisterOption(reply.skillOptionInfo))
            OnSkillOptionResetSucceeded.DoEach(reply);
    }

    /// <summary>A try that was paid for and did not take counts as a success of the request.</summary>
    public void OnSC_SkillOptionSpecializeGrowUp(SC_SkillOptionSpecializeGrowUp reply)
    {
        // The order of the test matters. If isGrowUpSuccess is false the registration is skipped
        // and the success event is still raised, so listeners must look at that flag to tell the
        // two apart.
        if (reply.result != E_RESULT.SUCCESSED)
            OnSkillOptionSpecializeGrowUpFailed.DoEach(reply);
        else if (!reply.isGrowUpSuccess || RegisterOption(reply.skillOptionSpecializeInfo))
            OnSkillOptionSpecializeGrowUpSucceeded.DoEach(reply);
    }

    public void OnSC_SkillOptionSpecializeChange(SC_SkillOptionSpecializeChange reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
            OnSkillOptionSpecializeChangeFailed.DoEach(reply);
        else if (RegisterOption(reply.skillOptionSpecializeInfo))
            OnSkillOptionSpecializeChangeSucceeded.DoEach(reply);
    }

    private bool RegisterOption(SkillOptionInfo option)
    {
        var options = GetSelectedCharacterSkillOptionSet();
        // A work type of 0 registers nothing, yet the result is still true when a set exists, so
        // the caller raises its success event.
        if (option.workType != 0)
            options?.RegisterSkillOption(option);
        return options is not null;
    }

    private bool RegisterOption(SkillOptionSpecializeInfo option)
    {
        var options = GetSelectedCharacterSkillOptionSet();
        // A single change has no later bulk update as the initial load does, so the stats are
        // recalculated right here.
        options?.RegisterActiveSkillOptionSpecialize(option, updateStatsImmediately: true);
        return options is not null;
    }
}

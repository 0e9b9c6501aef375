/*
 * Announces growth in a banner whose numbers count up from the old value to the new. For totals,
 * static methods remember the last attack and defence of one character, compare them with the
 * present ones and queue the banner on a rise; the comparison waits while moonstone development
 * plays or a screen holds growth back. For a skill option the caller supplies the option, and
 * nothing is remembered. ShowTotals or ShowOption then starts the counters, and EachFrame rewrites
 * the text as they run.
 */
using Engine;

/// <summary>A screen that shows a rise of the totals itself, or asks for it when it closes.</summary>
public interface IHoldsStatusGrowth
{
    /// <summary>
    /// True unless the implementing screen overrides it, so a screen can hold growth back for just
    /// part of its time.
    /// </summary>
    bool HoldsStatusGrowth => true;
}

/// <summary>Tells that the character has become stronger: its totals, or one stat of a skill, count up from what they were.</summary>
public sealed class UI_StatusGrowth : UIPopupTween, IBannerAbovePages
{
    /// <summary>Changes are neither shown nor remembered.</summary>
    public static bool s_LockShowStatusGrowth;

    /// <summary>
    /// Changes together with the two totals below, which belong to this character. Null totals mean
    /// that there is nothing to compare with yet.
    /// </summary>
    private static CharacterObjectData? s_PlayerCharacterObjectData;
    private static float? s_PlayerTotalAttack, s_PlayerTotalDefense;

    private readonly NumberCounter m_AttackValueAnimation = NewCounter(), m_DefenseValueAnimation = NewCounter(), m_ActiveSkillOptionValueAnimation = NewCounter();
    private float m_addedAttackValue, m_addedDefenseValue, m_ActiveSkillOptionAddedValue;
    private StatusData? m_ActiveSkillOptionStatusData;
    private string m_ActiveSkillOptionAddedValueString = "", m_ActiveSkillOptionHeadString = "";
    private (int Attack, int Defense, float Option) m_written;

    public Label m_AttackText, m_DefenseText, m_ActiveSkillOptionText;
    public float m_closingTime = 5;

    private static bool IsHeldBack => UIManager.instance.IsAnyShown(static frame => frame.UIBase is IHoldsStatusGrowth { HoldsStatusGrowth: true });

    private static bool IsTransformed => CharacterManager.instance.Player is var player && player.Exists()
        && (UtilCode.IsAwakenTransformationIncludeWaitingSkill(player.AwakenTransformState) || player.AwakenTransformState == E_AWAKEN_TRANSFORMATION_STATE.ON_BURNING);

    /// <summary>
    /// Totals are cut to whole numbers, so a step from 1000.2 to 1000.8 causes no rewrite in
    /// EachFrame; the option keeps its fraction.
    /// </summary>
    private (int Attack, int Defense, float Option) Counted =>
        ((int)m_AttackValueAnimation.CurrentValue, (int)m_DefenseValueAnimation.CurrentValue, m_ActiveSkillOptionValueAnimation.CurrentValue);

    /// <param name="canShow">False only remembers the totals.</param>
    public static void ShowTotalAttackDefenseChange(bool canShow)
    {
        // The order of the cases matters. A running development comes first and calls back later.
        // A rise that can't be shown now is queued with the remembered totals untouched, so they
        // remain the base for the comparison. With canShow false behind a holding screen, nothing
        // happens and the totals stay as they were.
        if (MoonstoneManager.instance is { IsBusyInPlayingDevelopment: true } moonstones)
        {
            // Named methods rather than lambdas, since the method's name goes into the key and
            // keeps the two requests apart.
            Action again = canShow ? BindTrueShowTotalAttackDefenseChange : BindFalseShowTotalAttackDefenseChange;
            moonstones.SetCallbackAfterPlayingDevelopment($"{nameof(UI_StatusGrowth)}.{again.Method.Name}", again);
        }
        else if (canShow && (IsHeldBack || !GameApp.instance.OpeningQueue.CanShow<UI_StatusGrowth>()))
        {
            // A level gained behind the bag is no gain of the item that is put on next.
            GameApp.instance.OpeningQueue.AddBanner<UI_StatusGrowth>(BindTrueShowTotalAttackDefenseChange);
        }
        else if (!IsHeldBack)
        {
            ShowTotalAttackDefenseChange_Force(canShow);
        }
    }

    public static void BindTrueShowTotalAttackDefenseChange() => ShowTotalAttackDefenseChange(true);

    public static void BindFalseShowTotalAttackDefenseChange() => ShowTotalAttackDefenseChange(false);

    /// <inheritdoc cref="ShowTotalAttackDefenseChange"/>
    public static void ShowTotalAttackDefenseChange_Force(bool canShow)
    {
        if (s_LockShowStatusGrowth)
            return;
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
        {
            ForgetTotals();
            return;
        }
        // Totals under a transformation are neither shown nor remembered, so they don't become the
        // base for the next comparison.
        if (IsTransformed)
            return;
        // A different character starts afresh: with no old totals, the fallbacks below equal the
        // present ones and no rise is found.
        if (character != s_PlayerCharacterObjectData)
            ForgetTotals();

        character.CalcStatusCurrent();
        // The old totals are taken before the new ones replace them, and that replacement happens
        // even when nothing is shown. Going from 1000 and 500 to 1200 and 480, the banner shows an
        // attack gain of 200 and no defence line.
        var (attack, defense) = (s_PlayerTotalAttack ?? character.TotalAttack, s_PlayerTotalDefense ?? character.TotalDefence);
        (s_PlayerCharacterObjectData, s_PlayerTotalAttack, s_PlayerTotalDefense) = (character, character.TotalAttack, character.TotalDefence);
        var hasRisen = attack < character.TotalAttack || defense < character.TotalDefence;
        // Only the old totals are fixed here; ShowTotals reads the new ones from the character
        // when it runs.
        if (canShow && hasRisen && !SceneManager.instance.IsMainLoginScene() && !SceneManager.instance.IsCreateCharacterScene())
            GameApp.instance.OpeningQueue.ShowBanner<UI_StatusGrowth>(() => UIManager.instance.GetOrNew<UI_StatusGrowth>().ShowTotals(attack, defense, character));
    }

    public static void ForgetTotals() => (s_PlayerCharacterObjectData, s_PlayerTotalAttack, s_PlayerTotalDefense) = (null, null, null);

    public static void ShowActiveSkillOptionStatusGrowth(SkillOptionInfo skillOptionInfo)
    {
        if (skillOptionInfo.workType == E_SKILL_WORK_TYPE.ACTIVE && CharacterManager.instance.GetSelectedCharacterSkillOptionSet() is { } options
            && SkillDataTable.instance.GetSkillLevelData(skillOptionInfo.skillLevelIndex) is { IsNull: false } row)
            ShowActiveSkillOptionStatusGrowth(options, skillOptionInfo.skillIndex, options.GetActiveSkillOptionData(skillOptionInfo.skillIndex, row.Level));
    }

    /// <param name="former">The level that it had before, if it has grown.</param>
    public static void ShowActiveSkillOptionStatusGrowth(SkillOptionSpecializeInfo skillOptionSpecializeInfo, SkillOptionData? former = null)
    {
        var skill = skillOptionSpecializeInfo.skillIndex;
        if (CharacterManager.instance.GetSelectedCharacterSkillOptionSet() is { } options)
            ShowActiveSkillOptionStatusGrowth(options, skill, options.GetActiveSkillOptionSpecializeData(skill), former);
    }

    public static void ShowActiveSkillOptionStatusGrowth(SkillOptionSet skillOptionSet, int skillIndex, SkillOptionData? skillOptionData, SkillOptionData? former = null)
    {
        if (skillOptionData is null || StatusDataTable.instance.GetItemFromPool(skillOptionData.RefStatusIndex) is not { } stat)
            return;

        // The raw values are subtracted before the conversion: 300 after a former 200 converts
        // 100. Without a former level the whole value counts as gain.
        var added = StatusObjectData.CalculateFromRoughValue(stat, skillOptionData.StatusValue - (former?.StatusValue ?? 0));
        // Has to include the gain already, as ShowOption counts from total minus added up to
        // total.
        var total = skillOptionSet.GetActiveSkillOptionStats(skillIndex)?.GetValue((StatusData.StatusTypes)stat.StatusIndex) ?? 0;
        GameApp.instance.OpeningQueue.ShowBanner<UI_StatusGrowth>(() => UIManager.instance.GetOrNew<UI_StatusGrowth>().ShowOption(skillOptionData.Name, stat, total, added));
    }

    public static string CreateStatusString(string statusString, float totalStatus, float addedStatus) =>
        $"{statusString} <color=#ffba00>{totalStatus:#,0}</color> (<color=#2acf98>▲{addedStatus:#,0}</color>)";

    protected override void EachFrame()
    {
        if (m_written != Counted)
            WriteTexts();
    }

    private static NumberCounter NewCounter() => new() { RunningTime = 1, EaseTypes = Ease.OutQuad };

    /// <summary>
    /// The popup is reused, so clearing the stat here switches WriteTexts back to the totals after
    /// a skill option was shown.
    /// </summary>
    private void ShowTotals(float oldAttack, float oldDefense, CharacterObjectData character)
    {
        (m_addedAttackValue, m_addedDefenseValue, m_ActiveSkillOptionStatusData) = (character.TotalAttack - oldAttack, character.TotalDefence - oldDefense, null);
        m_AttackValueAnimation.Run(oldAttack, character.TotalAttack);
        m_DefenseValueAnimation.Run(oldDefense, character.TotalDefence);
        Show();
    }

    /// <summary>
    /// Zero gains hide both total labels, and the stat makes WriteTexts choose the option text. A
    /// total of 30 with 10 added counts from 20 to 30.
    /// </summary>
    private void ShowOption(string name, StatusData stat, float total, float added)
    {
        (m_addedAttackValue, m_addedDefenseValue, m_ActiveSkillOptionStatusData, m_ActiveSkillOptionAddedValue) = (0, 0, stat, added);
        m_ActiveSkillOptionValueAnimation.Run(total - m_ActiveSkillOptionAddedValue, total);
        m_ActiveSkillOptionHeadString = TextEnum.StatusGrowthOption.Text(name);
        m_ActiveSkillOptionAddedValueString = StatusObjectData.GetDisplayString(stat, m_ActiveSkillOptionAddedValue, 0, skipDemicalPoint: true);
        Show();
    }

    private void Show()
    {
        Owner.MoveLast();
        m_AttackText.ShowIf(m_addedAttackValue > 0);
        m_DefenseText.ShowIf(m_addedDefenseValue > 0);
        m_ActiveSkillOptionText.ShowIf(m_ActiveSkillOptionStatusData is not null);
        // Written at once, since EachFrame skips the texts when the numbers happen to equal those
        // of the previous banner.
        WriteTexts();
        Reopen();
        // A timer left from an earlier showing would otherwise close the renewed banner too soon.
        CancelTimer(Close);
        After(m_closingTime, Close);
    }

    private void WriteTexts()
    {
        m_written = Counted;
        if (m_ActiveSkillOptionStatusData is { } stat)
            UpdateActiveSkillOptionStatusGrowth(stat);
        else
            UpdateAttackDefenseChange();
    }

    private void UpdateAttackDefenseChange()
    {
        m_AttackText.Text = CreateStatusString(TextEnum.StatusGrowthAttack.Text(), m_written.Attack, m_addedAttackValue);
        m_DefenseText.Text = CreateStatusString(TextEnum.StatusGrowthDefence.Text(), m_written.Defense, m_addedDefenseValue);
    }

    private void UpdateActiveSkillOptionStatusGrowth(StatusData stat)
    {
        if (m_ActiveSkillOptionAddedValue <= 0)
            return;

        var amount = StatusObjectData.GetDisplayString(stat, m_written.Option, 0, skipDemicalPoint: true);
        m_ActiveSkillOptionText.Text = $"{m_ActiveSkillOptionHeadString}\n<color=#ffba00>{amount}</color> (<color=#2acf98>▲{m_ActiveSkillOptionAddedValueString}</color>)";
    }
}

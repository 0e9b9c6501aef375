/*
 * Keeps the cooldown timers of the owner's skills and sets them from skill data, use and server
 * records. Slots, specialisation and chain skills have theirs inside the SkillLists by position;
 * evade, transformation and siege skill have properties of their own. A use sets the elapsed time
 * to 0 and UpdateCoolTime moves it on. Server records give the remaining milliseconds, which
 * ElapsedOf turns into elapsed time by means of the length. The loaders therefore set lengths and
 * full times first, and only then apply the records.
 */
using static E_SKILL_SLOT_POS;
using Level = SkillLevelDataBlock.Handle;

// Each timer is a pair: Current, the real seconds since the cooldown began, and Max, its length. A skill is ready when they meet.
public sealed partial class ActiveSkillController
{
    /// <summary>A use has started a cooldown.</summary>
    public event Action<AIStateTypes> OnApplySkillCooldown = delegate { };

    /// <summary>Lengths or remaining times were loaded anew; true when those of the specialisation skills may have been, too.</summary>
    public event Action<bool> OnUpdateSkillCooldown = delegate { };

    public List<float> SkillCoolDownTimeCurrent => m_Skills.Elapsed;
    public List<float> SkillCoolDownTimeMax => m_Skills.Lengths;
    public List<float> SpecializeCoolDownTimeCurrent { get => m_SkillSpecialize.Elapsed; set => m_SkillSpecialize.Elapsed = value; }
    public List<float> SpecializeCoolDownTimeMax { get => m_SkillSpecialize.Lengths; set => m_SkillSpecialize.Lengths = value; }
    public List<float> SpecializeChainCoolDownTimeCurrent
    {
        get => m_SkillSpecializeChain.Elapsed;
        set => m_SkillSpecializeChain.Elapsed = value;
    }
    public List<float> SpecializeChainCoolDownTimeMax
    {
        get => m_SkillSpecializeChain.Lengths;
        set => m_SkillSpecializeChain.Lengths = value;
    }
    public float EvadeCoolDownTimeCurrent { get; set; }
    public float EvadeCoolDownTimeMax { get; set; }
    public float AwakenTransformCoolDownTimeCurrent { get; set; }
    public float AwakenTransformCoolDownTimeMax { get; set; }
    public float SpecializeSiegeCoolDownTimeCurrent { get; set; }
    public float SpecializeSiegeCoolDownTimeMax { get; set; }
    public float NextSpecializeSiegeCoolDownTimeMax { get; set; }

    /// <summary>The share by which the cooldowns of the slots are shorter.</summary>
    private float CooltimeRatio => Owner.LivingData.StatusCurrent.GetValue(StatusData.StatusTypes.CooltimeRatio);

    /// <summary>
    /// Leaves 0 of 0 everywhere, which already counts as ready, but the lengths are lost.
    /// InitSkillCoolDownTime has to follow to load them.
    /// </summary>
    public void InitCooldown()
    {
        m_Skills.ResetTimers();
        m_SkillSpecialize.ResetTimers();
        m_SkillSpecializeChain.ResetTimers();
        EvadeCoolDownTimeCurrent = EvadeCoolDownTimeMax = 0;
        AwakenTransformCoolDownTimeCurrent = AwakenTransformCoolDownTimeMax = 0;
        SpecializeSiegeCoolDownTimeCurrent = SpecializeSiegeCoolDownTimeMax = 0;
    }

    /// <summary>Makes every skill ready.</summary>
    public void InitSkillCoolDownTime()
    {
        MakeMainSkillsReady();
        InitSpecializeSkillCoolDownTime();
    }

    public void InitSpecializeSkillCoolDownTime()
    {
        m_SkillSpecialize.MakeReady();
        LoadSiegeLength();
        m_SkillSpecializeChain.MakeReady();
    }

    /// <summary>
    /// For siege skill and transformation only the length changes and the elapsed time stays: 4
    /// seconds into a cooldown of 10, a new length of 8 leaves 4 to wait, not 6.
    /// </summary>
    public void InitCoolTimeLength()
    {
        m_SkillSpecialize.LoadLengths();
        m_SkillSpecializeChain.LoadLengths();
        if (SkillLevelDataSpecializeSiege.IsNotNull)
            SpecializeSiegeCoolDownTimeMax = SkillLevelDataSpecializeSiege.CoolDown;
        if (SkillAwakenTransform is not null)
            AwakenTransformCoolDownTimeMax = LengthOf(SkillLevelDataAwakenTransform);
        // Comes last, so that listeners of the event find the new lengths in place.
        OnCooldownChange();
    }

    public void OnCooldownChange()
    {
        // Only the slots are shortened by CooltimeRatio, so after a change of that status value
        // reloading them is enough.
        m_Skills.LoadLengths(CooltimeRatio);
        OnUpdateSkillCooldown(true);
    }

    /// <summary>Restarts the slots that hold this button's skill, up to the first empty one.</summary>
    public void InitCoolTimeCurrent(ActiveSkillTypes activeSkillType)
    {
        if (GetSkillByActiveSkilllType(activeSkillType) is not { } skill)
            return;

        // SkillAt gives null for an empty slot, which ends the loop. Skills are compared by index,
        // not by reference.
        for (var i = 0; m_Skills.SkillAt(i) is { } held; i++)
        {
            if (held.Index == skill.Index)
                m_Skills.Restart(i);
        }
    }

    /// <summary>The evade is not among these: its cooldown starts when its state is entered.</summary>
    public void ApplyCooldown(Skill? skill, AIStateTypes aiState)
    {
        // The distance from the first state of a range is the position in the list, so
        // Specialize02 restarts entry 1. The states of a range must stay consecutive and in the
        // order of the list.
        switch (aiState)
        {
            case >= AIStateTypes.Specialize01 and <= AIStateTypes.Specialize03:
                m_SkillSpecialize.Restart(aiState - AIStateTypes.Specialize01);
                break;
            case >= AIStateTypes.SpecializeChain01 and <= AIStateTypes.SpecializeChain03:
                m_SkillSpecializeChain.Restart(aiState - AIStateTypes.SpecializeChain01);
                break;
            case AIStateTypes.SpecializeSiege:
                SpecializeSiegeCoolDownTimeCurrent = 0;
                break;
            case AIStateTypes.AwakenTransform:
                AwakenTransformCoolDownTimeCurrent = 0;
                break;
            default:
                // Any other state is tried as a slot, counted from Skill01. When Restart finds no
                // such slot it gives false, and no cooldown is announced.
                if (!m_Skills.Restart(aiState - AIStateTypes.Skill01))
                    return;
                break;
        }
        OnApplySkillCooldown(aiState);
    }

    public void SetSkillCoolDownTime(SkillCoolTimeInfo[]? serverSkillPresetCoolTime, bool updateSpecialSkillCoolTime)
    {
        var records = serverSkillPresetCoolTime ?? [];
        // Must precede the records: it sets the lengths from which ElapsedOf subtracts, and makes
        // ready the skills that have no record.
        MakeMainSkillsReady();
        // LoadRemaining matches by skill index alone, so records of other positions are taken out
        // before it sees them.
        LoadRemaining(m_Skills, records.Where(static record => (E_SKILL_SLOT_POS)record.skillSlotPos
            is (>= CHARACTER_ACTIVE and < CHARACTER_ACTIVE + Skill.MAX_CHAR_SLOT_SKILL_SIZE)
            or SUB_WEAPON_ACTIVE or COSTUME_WEAPON_ACTIVE));
        EvadeCoolDownTimeCurrent = ElapsedOf(EvadeCoolDownTimeMax, At(WEAPON_EVADE));
        // With no tolerance, a record even slightly longer than the cooldown leaves the
        // transformation ready.
        AwakenTransformCoolDownTimeCurrent = ElapsedOf(AwakenTransformCoolDownTimeMax, At(AWAKEN_TRANSFORMATION_ACTIVE), tolerance: 0);
        OnUpdateSkillCooldown(updateSpecialSkillCoolTime);

        // A position without a record gives a default one with 0 remaining, which ElapsedOf reads
        // as ready.
        SkillCoolTimeInfo At(E_SKILL_SLOT_POS position) => records.FirstOrDefault(record => record.skillSlotPos == (int)position);
    }

    public void SetSpecializeSkillCoolDownTime(SkillCoolTimeInfo[]? skillCoolTimeInfo)
    {
        var records = skillCoolTimeInfo ?? [];
        m_SkillSpecialize.MakeReady();
        // Reversed, because LoadRemaining takes the first match: of two records for one skill, the
        // later one in the array decides.
        LoadRemaining(m_SkillSpecialize, Enumerable.Reverse(records).Where(
            static record => (E_SKILL_SLOT_POS)record.skillSlotPos is WEAPON_ACTIVE or SPECIALIZE_ACTIVE or SPECIALIZE_ACTIVE + 1));

        // Unlike the lists above, the siege skill begins a full cooldown here unless a record
        // below says otherwise.
        if (SkillLevelDataSpecializeSiege.IsNotNull)
            (SpecializeSiegeCoolDownTimeCurrent, SpecializeSiegeCoolDownTimeMax) = (0, SkillLevelDataSpecializeSiege.CoolDown);
        // Searches forwards, so with two siege records the first one counts.
        var siege = System.Array.FindIndex(
            records, static record => (E_SKILL_SLOT_POS)record.skillSlotPos is SIEGE_SPECIALIZE_ACTIVE or SIEGE_SKIRMISH_SPECIALIZE_ACTIVE);
        if (siege >= 0)
            SpecializeSiegeCoolDownTimeCurrent = ElapsedOf(SpecializeSiegeCoolDownTimeMax, records[siege]);
    }

    public void SetSpecializeChainSkillCoolDownTime(SkillCoolTimeInfo[]? skillCoolTimeInfo)
    {
        // The lengths are loaded here before the records are applied. As above, the last record of
        // a skill decides.
        m_SkillSpecializeChain.MakeReady();
        LoadRemaining(m_SkillSpecializeChain, Enumerable.Reverse(skillCoolTimeInfo ?? []), tolerance: 0);
    }

    public void SetMonsterSkillCoolDownTime(SkillCoolTimeInfo[]? serverInfos)
    {
        // Monsters have no evade timer, and their records are matched by skill index without
        // regard to position.
        m_Skills.MakeReady(CooltimeRatio);
        EvadeCoolDownTimeCurrent = EvadeCoolDownTimeMax = 0;
        LoadRemaining(m_Skills, serverInfos ?? []);
    }

    public void UpdateCoolTime(float deltaTime)
    {
        m_Skills.Advance(deltaTime);
        EvadeCoolDownTimeCurrent = SkillList.Advance(EvadeCoolDownTimeCurrent, EvadeCoolDownTimeMax, deltaTime);
        AwakenTransformCoolDownTimeCurrent = SkillList.Advance(
            AwakenTransformCoolDownTimeCurrent, AwakenTransformCoolDownTimeMax, deltaTime);
        m_SkillSpecialize.Advance(deltaTime);
        AdvanceSiege(deltaTime);
        m_SkillSpecializeChain.Advance(deltaTime);
    }

    /// <summary>
    /// A missing level gives length 0, so such a timer has nothing to wait for.
    /// </summary>
    private static float LengthOf(Level level) => level.IsNull ? 0 : level.CoolDown;

    /// <summary>The first record of each skill counts.</summary>
    private static void LoadRemaining(SkillList list, IEnumerable<SkillCoolTimeInfo> records, float tolerance = 1)
    {
        for (var i = 0; i < list.Count; i++)
        {
            // An empty slot keeps the time that MakeReady gave it. Two slots with the same skill
            // would both take the same record.
            if (list.Skills[i] is { } skill)
                list.Elapsed[i] = ElapsedOf(list.Lengths[i], records.FirstOrDefault(record => record.index == skill.Index), tolerance);
        }
    }

    /// <param name="tolerance">A record that is this many seconds longer than the cooldown itself is not believed.</param>
    private static float ElapsedOf(float length, SkillCoolTimeInfo record, float tolerance = 1)
    {
        // Milliseconds remaining become seconds elapsed: with a length of 10 and 4000 remaining, 6
        // have passed.
        var elapsed = length - record.cooldownRemained * 0.001f;
        // Nothing remaining means ready, as does a record too long to believe. With length 10 and
        // tolerance 1, 10500 remaining gives -0.5, which is kept and means 10.5 seconds to wait;
        // 12000 gives -2 and is discarded. With tolerance 0, any negative result is discarded.
        return record.cooldownRemained < 1 || elapsed < 0 && elapsed <= -tolerance ? length : elapsed;
    }

    private void MakeMainSkillsReady()
    {
        m_Skills.MakeReady(CooltimeRatio);
        // Both halves get the same value, which is what makes a timer ready. Evade and
        // transformation take their full length, without CooltimeRatio.
        EvadeCoolDownTimeCurrent = EvadeCoolDownTimeMax = SkillEvade is null ? 0 : LengthOf(SkillLevelDataEvade);
        AwakenTransformCoolDownTimeCurrent = AwakenTransformCoolDownTimeMax = SkillAwakenTransform is null
            ? 0
            : LengthOf(SkillLevelDataAwakenTransform);
    }

    /// <summary>A character first met while transformed gets his specialisation skills later.</summary>
    private void GrowTimers()
    {
        // Call it once the lists are filled: LoadRemaining indexes the times by list position and
        // needs one for each entry.
        m_Skills.GrowTimers(CooltimeRatio);
        m_SkillSpecialize.GrowTimers();
        m_SkillSpecializeChain.GrowTimers();
    }
}

/*
 * Holds an actor's skills in lists and single properties, and answers lookups through maps built
 * from them. The lists are the source: a change to them shows in the maps only after the Init
 * methods have run again. InitSkillListById runs first, because InitSkillAIState needs the levels
 * it registers; RebuildMaps keeps that order. The evade skill stands apart, as it has no entry in
 * the map by AI state. Lookups of something unknown give null or a default value and do not throw.
 */
using Engine;
using Level = SkillLevelDataBlock.Handle;

/// <summary>The skills that an actor can use, found by AI state, by button, by index or by the state of its motion.</summary>
public sealed partial class ActiveSkillController(ControllerCollection parent)
{
    /// <summary>
    /// The loops below add these counts to the first member of an enum, so each run of states or
    /// types must be consecutive and at least this long.
    /// </summary>
    private const int AttackCount = 4, SlotCount = 12, NumberedSlotCount = 10, SpecializeCount = 3, AnimatedSpecializeCount = 2;

    private readonly ControllerCollection m_Parent = parent;
    /// <summary>
    /// Each list pairs a skill with its level by position.
    /// </summary>
    private readonly SkillList m_Attacks = new(), m_Skills = new(), m_SkillSpecialize = new(), m_SkillSpecializeChain = new();

    private readonly Dictionary<int, Skill> m_SkillsBySkillIndex = [];
    /// <summary>
    /// Has the same keys as the map of skills: the two are filled and emptied together.
    /// </summary>
    private readonly Dictionary<int, Level> m_SkillLevelDatasBySkillIndex = [];
    /// <summary>
    /// An empty slot is entered with null, so a lookup cannot tell it from a state that was never
    /// bound.
    /// </summary>
    private readonly Dictionary<AIStateTypes, Skill?> m_skillsByAiState = [];
    private readonly Dictionary<ActiveSkillTypes, Skill?> m_skillsByActiveSkillType = [];
    /// <summary>
    /// Leads back from a level to the state that commands it, the reverse of the map by state.
    /// </summary>
    private readonly Dictionary<int, AIStateTypes> m_AIStateBySkillLevelIndex = [];
    private readonly Dictionary<int, Skill?> m_StateHashCodeWithSkill = [];

    /// <summary>The blows of the combo.</summary>
    public List<Skill?> Attacks => m_Attacks.Skills;
    public List<Level> AttackLevelDatas => m_Attacks.Levels;

    /// <summary>The slots; an empty one holds null.</summary>
    public List<Skill?> Skills => m_Skills.Skills;
    public List<Level> SkillLevelDatas => m_Skills.Levels;

    /// <summary>Two specialisation skills, then the weapon's own.</summary>
    public List<Skill?> SkillSpecialize { get => m_SkillSpecialize.Skills; set => m_SkillSpecialize.Skills = value; }
    public List<Level> SkillLevelDataSpecialize => m_SkillSpecialize.Levels;
    public List<Skill?> SkillSpecializeChain { get => m_SkillSpecializeChain.Skills; set => m_SkillSpecializeChain.Skills = value; }
    public List<Level> SkillLevelDataSpecializeChain => m_SkillSpecializeChain.Levels;
    public Skill? SkillSpecializeSiege { get; private set; }
    public Level SkillLevelDataSpecializeSiege { get; private set; }

    public Skill? SkillEvade { get; set; }
    public Level SkillLevelDataEvade { get; set; }
    public Skill? SkillIntro { get; set; }
    public Level SkillLevelDataIntro { get; private set; }
    public Skill? SkillFury { get; set; }
    public Level SkillLevelDataFury { get; private set; }
    public Skill? SkillAwakenTransform { get; set; }
    public Level SkillLevelDataAwakenTransform { get; set; }
    public Skill? SkillAwakenTransformAttack { get; set; }
    public Level SkillLevelDataAwakenTransformAttack { get; set; }
    public Skill? SkillPreview { get; set; }
    public Skill? SkillPreview2 { get; set; }

    /// <summary>That of the last skill state that the actor entered.</summary>
    public Skill? SkillCurrent { get; set; }
    public Level SkillLevelDataCurrent { get; set; }

    private static SkillDataTable Table => SkillDataTable.instance;

    private LivingObject Owner => m_Parent.Owner;

    public static bool IsDummySkill_For_Direction(AIStateTypes state) => state is AIStateTypes.SkillFury or AIStateTypes.IntroSkill;

    /// <summary>
    /// Evade is read from its property, so it is found even before the maps are built.
    /// </summary>
    public Skill? GetSkill(AIStateTypes aiState) => aiState == AIStateTypes.Evade ? SkillEvade : GetSkillByAiState(aiState);

    /// <summary>Knows no evade.</summary>
    public Skill? GetSkillByAiState(AIStateTypes aiState) => m_skillsByAiState.GetValueOrDefault(aiState);

    public Skill? GetSkillByActiveSkilllType(ActiveSkillTypes activeSkillType) =>
        m_skillsByActiveSkillType.GetValueOrDefault(activeSkillType);

    public Skill? GetSkillBySkillIndex(int skillIndex) => m_SkillsBySkillIndex.GetValueOrDefault(skillIndex);

    public Level GetSkillLevelDataBySkillIndex(int skillIndex) => m_SkillLevelDatasBySkillIndex.GetValueOrDefault(skillIndex);

    /// <summary>
    /// An unknown level gives the enum's zero value, so the result alone does not prove that the
    /// level is bound.
    /// </summary>
    public AIStateTypes GetAIStateBySkillLevelIndex(int skillLevelIndex) => m_AIStateBySkillLevelIndex.GetValueOrDefault(skillLevelIndex);

    public Skill? GetSkillByStateHashCode(int stateHashCode) => m_StateHashCodeWithSkill.GetValueOrDefault(stateHashCode);

    public bool HasSkill(int inSkillIndex) => m_Skills.Has(inSkillIndex);

    /// <summary>
    /// Empties only the skills of the slots. Their levels and the maps stay until they are filled
    /// or rebuilt.
    /// </summary>
    public void ClearSkills() => Skills.Clear();

    public void AddSkill(Skill? skill) => Skills.Add(skill);

    public void InitSkillHashCode()
    {
        m_StateHashCodeWithSkill.Clear();
        for (var i = 0; i < AttackCount; i++)
            Bind(AnimState.Attack + i, m_Attacks.SkillAt(i));
        for (var i = 0; i < SlotCount; i++)
            Bind(AnimState.Skill01 + i, m_Skills.SkillAt(i));
        // Only the first two specialisation skills are bound to an animation state here; the AI
        // states and button types below take all three.
        for (var i = 0; i < AnimatedSpecializeCount; i++)
            Bind(AnimState.Specialize01 + i, m_SkillSpecialize.SkillAt(i));
        Bind(AnimState.Evade, SkillEvade);
        Bind(AnimState.AwakenTransform, SkillAwakenTransform);
        Bind(AnimState.AwakenTransformAttack, SkillAwakenTransformAttack);
        Bind(AnimState.EmotionSelect01, SkillPreview);
        Bind(AnimState.EmotionSelect02, SkillPreview2);
        Bind(AnimState.SkillFury, SkillFury);
        Bind(AnimState.IntroSkill, SkillIntro);

        void Bind(AnimState state, Skill? skill) => m_StateHashCodeWithSkill[AnimationController.GetHashCodeByAnimState(state)] = skill;
    }

    /// <summary>
    /// Needs the map of levels by skill index to be up to date, or the way back from level to state
    /// stays incomplete.
    /// </summary>
    public void InitSkillAIState()
    {
        m_skillsByAiState.Clear();
        m_AIStateBySkillLevelIndex.Clear();
        // The order of these calls decides which state a shared level leads back to: attacks come
        // before slots, and slots before the single skills.
        BindAll(AIStateTypes.Attack, m_Attacks, AttackCount);
        BindAll(AIStateTypes.Skill01, m_Skills, SlotCount);
        Bind(AIStateTypes.SkillFury, SkillFury);
        Bind(AIStateTypes.IntroSkill, SkillIntro);
        Bind(AIStateTypes.AwakenTransform, SkillAwakenTransform);
        Bind(AIStateTypes.AwakenTransformAttack, SkillAwakenTransformAttack);
        BindAll(AIStateTypes.Specialize01, m_SkillSpecialize, SpecializeCount);
        Bind(AIStateTypes.SpecializeSiege, SkillSpecializeSiege);
        BindAll(AIStateTypes.SpecializeChain01, m_SkillSpecializeChain, SpecializeCount);

        void BindAll(AIStateTypes first, SkillList list, int count)
        {
            // Runs to the fixed count even when the list is shorter, so positions beyond its end
            // are bound as well and no old skill stays behind.
            for (var i = 0; i < count; i++)
                Bind(first + i, list.SkillAt(i));
        }

        // A skill that stands twice in a set is commanded through its first state.
        void Bind(AIStateTypes state, Skill? skill)
        {
            m_skillsByAiState[state] = skill;
            // A skill without a registered level can still be found by its state, but has no way
            // back from a level.
            if (skill is not null && GetSkillLevelDataBySkillIndex(skill.Index) is { IsNotNull: true } level)
                m_AIStateBySkillLevelIndex.TryAdd(level.Index, state);
        }
    }

    public void InitSkillActiveSkillType()
    {
        // Not cleared first: the keys are the same on each run, so every old entry is overwritten.
        var skills = m_skillsByActiveSkillType;
        for (var i = 0; i < AttackCount; i++)
            skills[ActiveSkillTypes.Attack1 + i] = m_Attacks.SkillAt(i);
        // The twelve slots span two runs of types: slot 9 gives Skill01 + 9, slot 10 gives
        // SpecialSkill1 and slot 11 gives SpecialSkill1 + 1.
        for (var i = 0; i < SlotCount; i++)
            skills[i < NumberedSlotCount ? ActiveSkillTypes.Skill01 + i : ActiveSkillTypes.SpecialSkill1 + i - NumberedSlotCount] =
                m_Skills.SkillAt(i);
        for (var i = 0; i < SpecializeCount; i++)
            skills[ActiveSkillTypes.Specialize01 + i] = m_SkillSpecialize.SkillAt(i);
        skills[ActiveSkillTypes.SpecializeSiege] = SkillSpecializeSiege;
        skills[ActiveSkillTypes.SkillFury] = SkillFury;
    }

    public void InitSkillListById()
    {
        m_SkillsBySkillIndex.Clear();
        m_SkillLevelDatasBySkillIndex.Clear();
        // The first entry for an index wins, so this order gives attacks precedence over slots,
        // and the lists precedence over the single skills below.
        foreach (var list in (ReadOnlySpan<SkillList>)[m_Attacks, m_Skills, m_SkillSpecialize, m_SkillSpecializeChain])
        {
            for (var i = 0; i < list.Count; i++)
                Register(list.Skills[i], list.LevelAt(i));
        }
        Register(SkillEvade, SkillLevelDataEvade);
        Register(SkillAwakenTransform, SkillLevelDataAwakenTransform);
        Register(SkillAwakenTransformAttack, SkillLevelDataAwakenTransformAttack);
        Register(SkillIntro, SkillLevelDataIntro);
        Register(SkillFury, SkillLevelDataFury);
        // Comes last because it writes into the maps just filled and may rebuild those by state
        // and type from them.
        if (Owner is CharacterObject && Owner.IsPlayer())
            UpdateSiegeSpecialize();

        void Register(Skill? skill, Level level)
        {
            // The level is stored only along with its skill. If a skill is in the attacks with
            // level A and in a slot with level B, A stays.
            if (skill is not null && m_SkillsBySkillIndex.TryAdd(skill.Index, skill))
                m_SkillLevelDatasBySkillIndex[skill.Index] = level;
        }
    }

    /// <summary>Makes the maps follow the lists. That by index comes first: the one by level is made from it.</summary>
    private void RebuildMaps()
    {
        InitSkillListById();
        InitSkillHashCode();
        InitSkillAIState();
        InitSkillActiveSkillType();
    }
}

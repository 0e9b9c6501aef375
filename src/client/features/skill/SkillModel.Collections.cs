/*
 * Holds the active and passive skills of the selected character's class and works out what a
 * change to them would look like. Init reads the class's skills through the owner and sets their
 * levels from the preset; the lists then stay as they are until the next Init, while lookups among
 * the learned skills read the selected preset at each call. The methods that add, set or remove a
 * skill leave that preset alone and return a new one, with counts and used points brought up to
 * date by the owner's Counted.
 */
using Level = SkillLevelDataBlock.Handle;

public sealed partial class SkillModel
{
    /// <summary>The active skills of the selected character's class.</summary>
    public sealed class ActiveSkillCollection(SkillModel owner)
    {
        private const int ColumnCount = 20;

        public List<Skill> m_TotalSkills { get; } = [];

        /// <summary>For each of those, the level that the preset gives it.</summary>
        public List<Level> m_TotalSkillLevelDatas { get; } = [];

        /// <summary>Those that the character's level has opened.</summary>
        public HashSet<int> m_EnableIndices { get; } = [];
        public Dictionary<int, int> m_SlotIndexBySkillIndex { get; } = [];
        /// <summary>
        /// ReadClassSkills keeps the first row that names a skill, so the value is the opening
        /// level only if the class's rows come in rising order.
        /// </summary>
        public Dictionary<int, int> m_SkillOpenLevel { get; } = [];

        private static SkillDataTable Table => SkillDataTable.instance;

        public void Init()
        {
            var preset = owner.GetSelectedSkillPreset();
            m_TotalSkills.Clear();
            m_TotalSkillLevelDatas.Clear();
            m_SlotIndexBySkillIndex.Clear();
            // The call also refills m_EnableIndices and m_SkillOpenLevel. The list it returns
            // comes from the class's highest level, so it includes skills that are not open yet;
            // ids without a skill in the table are dropped.
            foreach (var skill in owner.ReadClassSkills(ColumnCount, static (row, number) => row.GetSkillIndex(number), m_EnableIndices, m_SkillOpenLevel).Select(Table.GetSkill).OfType<Skill>())
            {
                // An active skill that is not learned gets the data of level 1, where a passive
                // one gets level 0.
                var learned = IndexAtEnhanceActiveSkillIndex(skill.Index);
                // Both lists grow together, so one position means the same skill in both.
                // CanLevelup and GetActiveSkillLevelData depend on that.
                m_TotalSkills.Add(skill);
                m_TotalSkillLevelDatas.Add(Table.GetSkillLevelData(skill.Index, learned < 0 ? 1 : LevelOf(preset.enhanceActiveSkillArr![learned])));
            }
            // Index 0 marks an empty slot. A skill found in slots 2 and 5 is recorded at 2, as
            // TryAdd keeps the first.
            foreach (var (position, slot) in (preset.charSlotSkillArr ?? []).Index().Where(static slot => slot.Item.index != 0))
                m_SlotIndexBySkillIndex.TryAdd(slot.index, position);
        }

        public Skill? GetActiveSkill(int skillIndex) => m_TotalSkills.Find(skill => skill.Index == skillIndex);

        /// <summary>
        /// An unknown skill has position -1, which yields a default handle rather than an
        /// exception.
        /// </summary>
        public Level GetActiveSkillLevelData(int skillIndex) => m_TotalSkillLevelDatas.ElementAtOrDefault(GetIndexAtTotalSkills(skillIndex));

        public int GetIndexAtTotalSkills(int skillIndex) => m_TotalSkills.FindIndex(skill => skill.Index == skillIndex);

        public int GetSlotIndexAtSkillIndex(int skill_index) => m_SlotIndexBySkillIndex.GetValueOrDefault(skill_index, -1);

        /// <summary>
        /// Changes only this list, not the preset, and lasts until the next Init. level_index is
        /// the index of a level row, not the level itself.
        /// </summary>
        public void UpdateActiveSkill(int skill_index, int level_index)
        {
            if (GetIndexAtTotalSkills(skill_index) is >= 0 and var position)
                m_TotalSkillLevelDatas[position] = Table.GetSkillLevelData(level_index);
        }

        public int IndexAtEnhanceActiveSkillIndex(int skill_index) => SkillModel.IndexOf(owner.GetSelectedSkillPreset().enhanceActiveSkillArr, skill_index);

        public SkillPreset AddEnhanceActiveSkill(int skill_index, int skill_level_index)
        {
            var (preset, learned) = (owner.GetSelectedSkillPreset().Clone(), new SkillInfo { index = skill_index, levelIndex = skill_level_index });
            preset.enhanceActiveSkillArr = [.. preset.enhanceActiveSkillArr ?? [], learned];
            return WithSlotAt(preset, learned);
        }

        /// <param name="enhance_skill_index">A position among the learned skills.</param>
        public SkillPreset SetEnhanceActiveSkill(int enhance_skill_index, int skill_level_index)
        {
            var preset = owner.GetSelectedSkillPreset().Clone();
            // Writes into the array itself, so it relies on Clone having given the preset its own
            // array; otherwise the character's preset would change before the server replies. The
            // position must be valid: -1 throws.
            preset.enhanceActiveSkillArr![enhance_skill_index].levelIndex = skill_level_index;
            return WithSlotAt(preset, preset.enhanceActiveSkillArr[enhance_skill_index]);
        }

        /// <summary>
        /// True if an opened skill below its maximum has a next level that the points can pay. At
        /// level 3 of 10 with a next level costing 2, 2 points are enough and 1 is not.
        /// </summary>
        public bool CanLevelup(int remainPoint) => m_TotalSkills.Zip(m_TotalSkillLevelDatas).Any(entry =>
            m_EnableIndices.Contains(entry.First.Index) && entry.Second.Level < entry.First.MaxLevel
            && Table.GetSkillLevelData(entry.First.Index, entry.Second.Level + 1) is { IsNotNull: true } next && next.SP <= remainPoint);

        /// <summary>
        /// A level index without a row counts as level 1.
        /// </summary>
        internal static int LevelOf(SkillInfo learned) => Table.GetSkillLevelData(learned.levelIndex) is { IsNotNull: true } row ? row.Level : 1;

        private SkillPreset WithSlotAt(SkillPreset preset, SkillInfo learned)
        {
            // A slot holds its own copy of the skill's level, so it has to change along with the
            // learned list. A skill in no slot leaves the slots alone.
            if (SkillModel.IndexOf(preset.charSlotSkillArr, learned.index) is >= 0 and var slot)
                preset.charSlotSkillArr![slot] = learned;
            return owner.Counted(preset);
        }
    }

    /// <summary>The passive skills of the selected character's class. It writes the learned level, or 0, into the table's own rows.</summary>
    public sealed class PassiveSkillCollection(SkillModel owner)
    {
        public List<SkillPassive> Skills_Passive { get; } = [];
        public HashSet<int> EnableIndices_Passive { get; } = [];
        public HashSet<int> AllIndices_Passive { get; } = [];
        public Dictionary<int, int> SkillOpenLevel { get; } = [];

        /// <summary>
        /// Read from the selected preset at each use, with a missing array taken as empty.
        /// </summary>
        private SkillInfo[] Learned => owner.GetSelectedSkillPreset().enhancePassiveSkillArr ?? [];

        public void Init()
        {
            var all = owner.ReadClassSkills(CharacterStatusData.PASSIVE_SKILL_MAX_COUNT, static (row, number) => row.GetPassiveSkillIndex(number), EnableIndices_Passive, SkillOpenLevel);
            AllIndices_Passive.Clear();
            AllIndices_Passive.UnionWith(all);
            Skills_Passive.Clear();
            Skills_Passive.AddRange(all.Select(SkillDataTable.instance.GetSkillPassive).OfType<SkillPassive>());
            // Each row is written, also with 0, because the table's rows are shared and may still
            // hold the level of a character selected earlier.
            foreach (var skill in Skills_Passive)
                skill.Level = IndexAtEnhanceData(skill.Index) is >= 0 and var position ? skill.GetLevelByLevelDataIndex(Learned[position].levelIndex) : 0;
        }

        public SkillPassive? GetSkill(int index) => Skills_Passive.Find(skill => skill.Index == index);

        public int IndexAtEnhanceData(int skill_index) => SkillModel.IndexOf(Learned, skill_index);

        /// <summary>
        /// Does not look for the skill first, so adding a learned one would list it twice.
        /// UpdateEnhanceData makes that choice.
        /// </summary>
        public SkillPreset AddEnhanceData(int skill_index, int level_index) => Propose([.. Learned, new() { index = skill_index, levelIndex = level_index }]);

        /// <param name="enhance_skill_index">A position among the learned skills.</param>
        public SkillPreset SetEnhanceData(int enhance_skill_index, int skill_level_index) =>
            Propose([.. Learned.Select((learned, position) => position == enhance_skill_index ? learned with { levelIndex = skill_level_index } : learned)]);

        public SkillPreset UpdateEnhanceData(int skill_index, int level_index) =>
            IndexAtEnhanceData(skill_index) is >= 0 and var position ? SetEnhanceData(position, level_index) : AddEnhanceData(skill_index, level_index);

        /// <summary>
        /// For a skill that is not learned this returns the selected preset itself, which shares
        /// its arrays with the character's, so the result must not be written into.
        /// </summary>
        public SkillPreset RemoveEnhanceData(int skill_index) =>
            IndexAtEnhanceData(skill_index) < 0 ? owner.GetSelectedSkillPreset() : Propose([.. Learned.Where(learned => learned.index != skill_index)]);

        /// <summary>
        /// LevelDatas counts from 0, so the entry at the current level is the next one: at level 0
        /// the first entry, at level 3 the fourth. A missing entry makes the comparison false.
        /// </summary>
        public bool CanLevelup(int remainPoint) => Skills_Passive.Exists(skill =>
            EnableIndices_Passive.Contains(skill.Index) && skill.Level < skill.MaxLevel && skill.LevelDatas.ElementAtOrDefault(skill.Level)?.SP <= remainPoint);

        /// <summary>
        /// Replaces the array instead of writing into it, then has the counts and used points
        /// worked out from the new list.
        /// </summary>
        private SkillPreset Propose(SkillInfo[] learned) => owner.Counted(owner.GetSelectedSkillPreset().Clone() with { enhancePassiveSkillArr = learned });
    }
}

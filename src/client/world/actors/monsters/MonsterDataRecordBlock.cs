/*
 * Stores the monster table by column and gives access to it by row. Build turns a list of rows
 * into parallel arrays, in which one offset stands for the same monster, and records the offset of
 * each monster index. TryGetValue looks an index up there and returns a Handle, a small value made
 * of the offset and the block, whose properties read the arrays when they are asked. Handles to
 * the same row therefore share their data, including a changed prefab name and the cached reward.
 * MonsterDataRecordCollection keeps only offsets and makes the handles while it is enumerated.
 */
using System.Collections;
using Engine;

namespace Brask.DataTypes;

/// <summary>The monster table as the client holds it: one array a column.</summary>
public sealed class MonsterDataRecordBlock : DataBlockBase<MonsterRawDataRecord>
{
    public const string ASSET_NAME = nameof(MonsterDataRecordBlock);

    /// <summary>
    /// The way from a monster index to its position in the arrays; the Index column leads back from
    /// the position to the monster index.
    /// </summary>
    public OffsetTable m_OffsetTable = new();
    public int[] Index = [];
    /// <summary>
    /// Hides an inherited Name, so code that holds the block as its base type reaches the other
    /// member and not this column.
    /// </summary>
    public new string[] Name = [];
    /// <summary>
    /// The one column that can be changed through a Handle. MonsterManager appends the name to a
    /// folder that depends on LooksLikeHero.
    /// </summary>
    public string[] PrefabFileName = [];
    public string[] IconName = [];
    public ArmorTypes[] ArmorType = [];
    public string[] MonsterNickName = [];
    public E_MOB_TYPE[] Type = [];
    public int[] Realm = [];
    /// <summary>
    /// Bits of Handle.MonsterProperty, to be tested with HasProperty and not by equality, since one
    /// monster can have several.
    /// </summary>
    public int[] MonsterPropertyFlag = [];
    /// <summary>
    /// One entry a row: the position of the row's script name in AIScriptFile.
    /// </summary>
    public byte[] AIScriptFileIndex = [];
    /// <summary>
    /// Unlike the other columns, this has one entry for each different name, so a row offset must
    /// not be used on it directly.
    /// </summary>
    public string[] AIScriptFile = [];
    public float[] Scale = [];
    public float[] ChaseRange = [];
    public int[] Attack01 = [];
    public int[] Attack02 = [];
    public int[] Attack03 = [];
    public int[] Attack04 = [];
    public int[] Skill01 = [];
    public int[] Skill02 = [];
    public int[] Skill03 = [];
    public int[] Skill04 = [];
    public int[] Skill05 = [];
    public int[] Skill06 = [];
    public int[] Skill07 = [];
    public int[] Skill08 = [];
    public int[] Skill09 = [];
    public int[] Skill10 = [];
    public int[] SpecialSkill1 = [];
    public int[] SpecialSkill2 = [];
    public int[] IntroSkill = [];
    public int[] SkillFury = [];
    public int[] OptimalAttackLower = [];
    public int[] OptimalAttackUpper = [];
    public int[] OptimalDefenceLower = [];
    public int[] OptimalDefenceUpper = [];
    public E_ATTRIBUTE_OPTION_TYPE[] AttributeOptionType = [];
    public int[] AttributeDamageResist = [];
    public int[] AttributeDamageResistRatio = [];
    public int[] AttributeOptimalAtkLower = [];
    public int[] AttributeOptimalAtkUpper = [];
    public string[] AttributeIcon = [];
    public string[] Animation = [];
    public string[] CreateEffect = [];
    public int[] UserAppearanceMonsterIndex = [];
    /// <summary>
    /// Read together with RewardRefIndex and RewardAmount to make the row's RewardInfo.
    /// </summary>
    public E_REWARD_TYPE[] RewardType = [];
    public int[] RewardRefIndex = [];
    public int[] RewardAmount = [];
    public byte[] UniqueType = [];
    public float[] Attack = [];
    public float[] Defence = [];
    public float[] HP = [];
    public float[] CriticalRate = [];
    public float[] AccuracyRate = [];
    public float[] DefenceResist = [];
    public float[] EvasionRate = [];
    public float[] DamageResist = [];
    public float[] DamageRatioResist = [];
    public float[] SkillResist = [];
    public float[] MovingSpeed = [];
    public bool IsPreplay;

    /// <summary>
    /// Filled by Handle.RewardInfo at the first request. The key is the row offset, not the monster
    /// index. An entry is not renewed when the reward columns change later.
    /// </summary>
    [NotKept] private readonly Dictionary<int, RewardInformation> m_rewardInformation = [];

    public static MonsterDataRecordBlock? Load() => LoadBlock<MonsterDataRecordBlock>();

    /// <summary>
    /// When it returns false the handle is the default one, whose columns must not be read.
    /// </summary>
    public bool TryGetValue(int index, out Handle handle)
    {
        var found = m_OffsetTable.TryGetValue(index, out var offset);
        // Offset 0 is the first row, so a handle built after a failed lookup could pass for a real
        // monster; the default handle has no block and is recognised by IsNull.
        handle = found ? new Handle(offset, this) : default;
        return found;
    }

    /// <summary>
    /// The order of the rows fixes the offsets, so each column has to be filled in that same order,
    /// without sorting or filtering. A new column needs a field, a line here and a property in
    /// Handle; without the line its array stays empty and reading it through a handle throws.
    /// </summary>
    public override void Build(List<MonsterRawDataRecord> rows)
    {
        // Rows with the indexes 501 and 502 give 501 the offset 0 and 502 the offset 1. Offsets
        // are added to what the table already holds, while the arrays are replaced, so this
        // expects a fresh block.
        for (var offset = 0; offset < rows.Count; offset++)
            m_OffsetTable.Add(rows[offset].Index, offset);

        // Must come before the next line, which searches this array. Scripts a, b, a become the
        // names a, b and the positions 0, 1, 0.
        AIScriptFile = [.. rows.Select(row => row.AIScriptFile).Distinct()];
        // A byte can address 256 different names, 0 to 255. With more, checked throws an
        // OverflowException; a plain cast would wrap round and give monsters the wrong script.
        AIScriptFileIndex = [.. rows.Select(row => checked((byte)AIScriptFile.IndexOf(row.AIScriptFile)))];
        Index = [.. rows.Select(row => row.Index)];
        Name = [.. rows.Select(row => row.Name)];
        PrefabFileName = [.. rows.Select(row => row.PrefabFileName)];
        IconName = [.. rows.Select(row => row.IconName)];
        ArmorType = [.. rows.Select(row => row.ArmorType)];
        MonsterNickName = [.. rows.Select(row => row.MonsterNickName)];
        Type = [.. rows.Select(row => row.Type)];
        Realm = [.. rows.Select(row => row.Realm)];
        MonsterPropertyFlag = [.. rows.Select(row => row.MonsterPropertyFlag)];
        Scale = [.. rows.Select(row => row.Scale)];
        ChaseRange = [.. rows.Select(row => row.ChaseRange)];
        Attack01 = [.. rows.Select(row => row.Attack01)];
        Attack02 = [.. rows.Select(row => row.Attack02)];
        Attack03 = [.. rows.Select(row => row.Attack03)];
        Attack04 = [.. rows.Select(row => row.Attack04)];
        Skill01 = [.. rows.Select(row => row.Skill01)];
        Skill02 = [.. rows.Select(row => row.Skill02)];
        Skill03 = [.. rows.Select(row => row.Skill03)];
        Skill04 = [.. rows.Select(row => row.Skill04)];
        Skill05 = [.. rows.Select(row => row.Skill05)];
        Skill06 = [.. rows.Select(row => row.Skill06)];
        Skill07 = [.. rows.Select(row => row.Skill07)];
        Skill08 = [.. rows.Select(row => row.Skill08)];
        Skill09 = [.. rows.Select(row => row.Skill09)];
        Skill10 = [.. rows.Select(row => row.Skill10)];
        SpecialSkill1 = [.. rows.Select(row => row.SpecialSkill1)];
        SpecialSkill2 = [.. rows.Select(row => row.SpecialSkill2)];
        IntroSkill = [.. rows.Select(row => row.IntroSkill)];
        SkillFury = [.. rows.Select(row => row.SkillFury)];
        OptimalAttackLower = [.. rows.Select(row => row.OptimalAttackLower)];
        OptimalAttackUpper = [.. rows.Select(row => row.OptimalAttackUpper)];
        OptimalDefenceLower = [.. rows.Select(row => row.OptimalDefenceLower)];
        OptimalDefenceUpper = [.. rows.Select(row => row.OptimalDefenceUpper)];
        AttributeOptionType = [.. rows.Select(row => row.AttributeOptionType)];
        AttributeDamageResist = [.. rows.Select(row => row.AttributeDamageResist)];
        AttributeDamageResistRatio = [.. rows.Select(row => row.AttributeDamageResistRatio)];
        AttributeOptimalAtkLower = [.. rows.Select(row => row.AttributeOptimalAtkLower)];
        AttributeOptimalAtkUpper = [.. rows.Select(row => row.AttributeOptimalAtkUpper)];
        AttributeIcon = [.. rows.Select(row => row.AttributeIcon)];
        Animation = [.. rows.Select(row => row.Animation)];
        CreateEffect = [.. rows.Select(row => row.CreateEffect)];
        UserAppearanceMonsterIndex = [.. rows.Select(row => row.UserAppearanceMonsterIndex)];
        RewardType = [.. rows.Select(row => row.RewardType)];
        RewardRefIndex = [.. rows.Select(row => row.RewardRefIndex)];
        RewardAmount = [.. rows.Select(row => row.RewardAmount)];
        UniqueType = [.. rows.Select(row => row.UniqueType)];
        Attack = [.. rows.Select(row => row.Attack)];
        Defence = [.. rows.Select(row => row.Defence)];
        HP = [.. rows.Select(row => row.HP)];
        CriticalRate = [.. rows.Select(row => row.CriticalRate)];
        AccuracyRate = [.. rows.Select(row => row.AccuracyRate)];
        DefenceResist = [.. rows.Select(row => row.DefenceResist)];
        EvasionRate = [.. rows.Select(row => row.EvasionRate)];
        DamageResist = [.. rows.Select(row => row.DamageResist)];
        DamageRatioResist = [.. rows.Select(row => row.DamageRatioResist)];
        SkillResist = [.. rows.Select(row => row.SkillResist)];
        MovingSpeed = [.. rows.Select(row => row.MovingSpeed)];
    }

    /// <summary>
    /// The key is the monster index, the value the row offset.
    /// </summary>
    public sealed class OffsetTable : SerializableDictionary<int, int>;

    /// <summary>One kind of monster. The default value stands for none and has no columns to read.</summary>
    public struct Handle(int offset, MonsterDataRecordBlock dataBlock) : IMonsterStats
    {
        /// <summary>
        /// Says nothing on its own: 0 is the first row and also the value in a default handle. That
        /// is why IsNull looks at the block instead.
        /// </summary>
        private int m_Offset = offset;
        private MonsterDataRecordBlock? m_DataBlock = dataBlock;

        /// <summary>
        /// Each value is one bit of MonsterPropertyFlag, so 3 means both holds. A further property
        /// needs the next free bit, 4.
        /// </summary>
        [Flags]
        public enum MonsterProperty
        {
            NONE = 0,
            MOVEHOLD = 1,
            KNOCKBACKHOLD = 2,
        }

        /// <summary>
        /// Check this, or IsNotNull, before reading a column. The exclamation marks in the
        /// properties below only quiet the compiler; on a default handle they end in a
        /// NullReferenceException.
        /// </summary>
        public readonly bool IsNull => !m_DataBlock.Exists();
        public readonly bool IsNotNull => m_DataBlock.Exists();

        public readonly int Index => m_DataBlock!.Index[m_Offset];
        public readonly string Name => m_DataBlock!.Name[m_Offset];
        public readonly string IconName => m_DataBlock!.IconName[m_Offset];
        public readonly ArmorTypes ArmorType => m_DataBlock!.ArmorType[m_Offset];
        public readonly string MonsterNickName => m_DataBlock!.MonsterNickName[m_Offset];
        public readonly E_MOB_TYPE Type => m_DataBlock!.Type[m_Offset];
        public readonly int Realm => m_DataBlock!.Realm[m_Offset];
        public readonly int MonsterPropertyFlag => m_DataBlock!.MonsterPropertyFlag[m_Offset];
        public readonly float Scale => m_DataBlock!.Scale[m_Offset];
        public readonly float ChaseRange => m_DataBlock!.ChaseRange[m_Offset];
        public readonly int Attack01 => m_DataBlock!.Attack01[m_Offset];
        public readonly int Attack02 => m_DataBlock!.Attack02[m_Offset];
        public readonly int Attack03 => m_DataBlock!.Attack03[m_Offset];
        public readonly int Attack04 => m_DataBlock!.Attack04[m_Offset];
        public readonly int Skill01 => m_DataBlock!.Skill01[m_Offset];
        public readonly int Skill02 => m_DataBlock!.Skill02[m_Offset];
        public readonly int Skill03 => m_DataBlock!.Skill03[m_Offset];
        public readonly int Skill04 => m_DataBlock!.Skill04[m_Offset];
        public readonly int Skill05 => m_DataBlock!.Skill05[m_Offset];
        public readonly int Skill06 => m_DataBlock!.Skill06[m_Offset];
        public readonly int Skill07 => m_DataBlock!.Skill07[m_Offset];
        public readonly int Skill08 => m_DataBlock!.Skill08[m_Offset];
        public readonly int Skill09 => m_DataBlock!.Skill09[m_Offset];
        public readonly int Skill10 => m_DataBlock!.Skill10[m_Offset];
        public readonly int SpecialSkill1 => m_DataBlock!.SpecialSkill1[m_Offset];
        public readonly int SpecialSkill2 => m_DataBlock!.SpecialSkill2[m_Offset];
        public readonly int IntroSkill => m_DataBlock!.IntroSkill[m_Offset];
        public readonly int SkillFury => m_DataBlock!.SkillFury[m_Offset];
        public readonly int OptimalAttackLower => m_DataBlock!.OptimalAttackLower[m_Offset];
        public readonly int OptimalAttackUpper => m_DataBlock!.OptimalAttackUpper[m_Offset];
        public readonly int OptimalDefenceLower => m_DataBlock!.OptimalDefenceLower[m_Offset];
        public readonly int OptimalDefenceUpper => m_DataBlock!.OptimalDefenceUpper[m_Offset];
        public readonly E_ATTRIBUTE_OPTION_TYPE AttributeOptionType => m_DataBlock!.AttributeOptionType[m_Offset];
        public readonly int AttributeDamageResist => m_DataBlock!.AttributeDamageResist[m_Offset];
        public readonly int AttributeDamageResistRatio => m_DataBlock!.AttributeDamageResistRatio[m_Offset];
        public readonly int AttributeOptimalAtkLower => m_DataBlock!.AttributeOptimalAtkLower[m_Offset];
        public readonly int AttributeOptimalAtkUpper => m_DataBlock!.AttributeOptimalAtkUpper[m_Offset];
        public readonly string AttributeIcon => m_DataBlock!.AttributeIcon[m_Offset];
        public readonly string Animation => m_DataBlock!.Animation[m_Offset];
        public readonly string CreateEffect => m_DataBlock!.CreateEffect[m_Offset];
        public readonly int UserAppearanceMonsterIndex => m_DataBlock!.UserAppearanceMonsterIndex[m_Offset];
        public readonly E_REWARD_TYPE RewardType => m_DataBlock!.RewardType[m_Offset];
        public readonly int RewardRefIndex => m_DataBlock!.RewardRefIndex[m_Offset];
        public readonly int RewardAmount => m_DataBlock!.RewardAmount[m_Offset];
        public readonly byte UniqueType => m_DataBlock!.UniqueType[m_Offset];
        public readonly float Attack => m_DataBlock!.Attack[m_Offset];
        public readonly float Defence => m_DataBlock!.Defence[m_Offset];
        public readonly float HP => m_DataBlock!.HP[m_Offset];
        public readonly float CriticalRate => m_DataBlock!.CriticalRate[m_Offset];
        public readonly float AccuracyRate => m_DataBlock!.AccuracyRate[m_Offset];
        public readonly float DefenceResist => m_DataBlock!.DefenceResist[m_Offset];
        public readonly float EvasionRate => m_DataBlock!.EvasionRate[m_Offset];
        public readonly float DamageResist => m_DataBlock!.DamageResist[m_Offset];
        public readonly float DamageRatioResist => m_DataBlock!.DamageRatioResist[m_Offset];
        public readonly float SkillResist => m_DataBlock!.SkillResist[m_Offset];
        public readonly float MovingSpeed => m_DataBlock!.MovingSpeed[m_Offset];
        /// <summary>
        /// Goes through two arrays: if the row's AIScriptFileIndex is 2, the result is the third of
        /// the distinct names.
        /// </summary>
        public readonly string AIScriptFile => m_DataBlock!.AIScriptFile[m_DataBlock.AIScriptFileIndex[m_Offset]];

        public readonly string PrefabFileName
        {
            get => m_DataBlock!.PrefabFileName[m_Offset];
            // Writes into the block's array, not into this handle, so the new name is seen through
            // all handles to the row. It also works on a readonly handle, as the struct itself
            // does not change.
            set => m_DataBlock!.PrefabFileName[m_Offset] = value;
        }

        /// <summary>
        /// Although this is a getter, its first use for a row adds an entry to the block's
        /// dictionary. The cache lies in the block because handles are copied and thrown away; two
        /// handles with offset 4 thus share one entry.
        /// </summary>
        public readonly RewardInformation RewardInfo
        {
            get
            {
                var rewards = m_DataBlock!.m_rewardInformation;
                if (!rewards.TryGetValue(m_Offset, out var reward))
                    rewards[m_Offset] = reward = new() { Type = RewardType, RefIndex = RewardRefIndex, Amount = RewardAmount };
                return reward;
            }
        }

        /// <summary>
        /// MonsterManager uses this to choose the source of the model: such a monster is loaded
        /// from the character folder instead of the monster prefabs, and gets its effect helpers
        /// looked up after creation.
        /// </summary>
        public readonly bool LooksLikeHero => Type is E_MOB_TYPE.USER_APPEARANCE_NORMAL or E_MOB_TYPE.USER_APPEARANCE_ELITE;

        /// <summary>
        /// All the bits asked for must be set. With a flag of 3, KNOCKBACKHOLD gives 3 &amp; 2 = 2
        /// and is true; with a flag of 1, asking for both gives 1, not 3, and is false. NONE is
        /// true for every monster.
        /// </summary>
        public readonly bool HasProperty(MonsterProperty inputProperty) => (MonsterPropertyFlag & (int)inputProperty) == (int)inputProperty;

        /// <summary>
        /// Resets only the variable it is called on. Other copies of the handle, and the row in the
        /// block, stay as they are.
        /// </summary>
        public void Clear() => this = default;
    }
}

/// <summary>Some rows of one block.</summary>
public sealed class MonsterDataRecordCollection(MonsterDataRecordBlock? dataBlock = null) : IEnumerable<MonsterDataRecordBlock.Handle>
{
    /// <summary>
    /// The block that the offsets belong to; the same numbers in another block could mean other
    /// monsters.
    /// </summary>
    private MonsterDataRecordBlock? m_DataBlock = dataBlock;

    /// <summary>
    /// Callers fill this themselves, with row offsets and not monster indexes. Its order is the
    /// order of enumeration, and an offset added twice is returned twice.
    /// </summary>
    public List<int> Offset { get; } = [];

    /// <summary>
    /// Leaves Offset alone, so when changing to another block call Clear first, or old offsets
    /// would pick rows of the new one.
    /// </summary>
    public void Initialize(MonsterDataRecordBlock block) => m_DataBlock = block;

    /// <summary>
    /// Offsets and block go together, since neither list nor block may outlive the other's meaning.
    /// Initialize is needed before the collection is filled and read again.
    /// </summary>
    public void Clear()
    {
        Offset.Clear();
        m_DataBlock = null;
    }

    /// <summary>
    /// Handles are made one at a time as the loop advances, and nothing is stored. Changing Offset
    /// inside the loop makes the next step throw. Offsets without a block give handles for which
    /// IsNull is true, and an empty list gives none.
    /// </summary>
    public IEnumerator<MonsterDataRecordBlock.Handle> GetEnumerator() =>
        Offset.Select(offset => new MonsterDataRecordBlock.Handle(offset, m_DataBlock!)).GetEnumerator();

    /// <summary>
    /// Callers that use the non-generic interface get the same sequence, but with each handle
    /// boxed.
    /// </summary>
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

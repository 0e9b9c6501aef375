/// <summary>All levels of all skills, one array a column.</summary>
public sealed class SkillLevelDataBlock : DataBlockBase<SkillLevelData>
{
    public const string ASSET_NAME = nameof(SkillLevelDataBlock);

    /// <summary>
    /// From a row's own index to its offset, which is its position in each of the column arrays.
    /// </summary>
    public OffsetTable m_OffsetTable = new();
    /// <summary>
    /// The columns run parallel: element n of each belongs to the same row. A new column has to be
    /// filled in Build in the same order and read through Handle.
    /// </summary>
    public int[] Index = [], SkillIndex = [], Level = [], SP = [];
    public string[] Description = [], Effect = [];
    public int[] DistanceCm = [], DistanceDashCm = [];
    public int[] DamagePVP = [], DamageStatic = [], Damage = [], CoolDown = [];
    public ArmorTypes[] ArmorType = [];
    public AttackTypes[] AttackType = [];
    public float[] DRPS = [], TransformationGaugeAdd = [];
    public int[] ActiveTargetorIndex = [], ActiveStateWorkTime = [];
    /// <summary>
    /// Holds a list of states for each row, fetched by the row's offset.
    /// </summary>
    public IntSerializableMultiArray ActiveStateIndices = new();
    public E_TARGETOR[] ActiveTargetType = [];
    public bool IsPreplay;

    public static SkillLevelDataBlock? Load() => LoadBlock<SkillLevelDataBlock>();

    /// <summary>
    /// For an unknown index the handle is the default one, so IsNull is true.
    /// </summary>
    public bool TryGetValue(int index, out Handle handle)
    {
        var found = m_OffsetTable.TryGetValue(index, out var offset);
        handle = found ? new Handle(offset, this) : default;
        return found;
    }

    /// <summary>
    /// The handle stands before the first row, so MoveNextIteration has to be called before a
    /// property is read.
    /// </summary>
    public Handle BeginIteration() => Handle.BeginIteration(this);

    /// <summary>
    /// Turns rows into columns. It refuses duplicate levels first, then maps each row's index to
    /// its offset, then copies the columns; the map and the columns agree because they walk the
    /// same list in the same order.
    /// </summary>
    public override void Build(List<SkillLevelData> rows)
    {
        var byLevel = rows.GroupBy(static row => SkillLevelData.MakeKey(row.SkillIndex, row.Level));
        // Reports the first clash with the indices of the rows in it. SkillDataTable keys its
        // handles by the same number, so a duplicate let through here would break its loading.
        if (byLevel.FirstOrDefault(static key => key.Count() > 1) is { } twice)
            throw new InvalidDataException(
                $"TBL_SKILL_LEVEL: the rows {string.Join(", ", twice.Select(static row => row.Index))} are one level of one skill");

        for (var offset = 0; offset < rows.Count; offset++)
            m_OffsetTable.Add(rows[offset].Index, offset);

        Index = Column(static row => row.Index);
        SkillIndex = Column(static row => row.SkillIndex);
        Level = Column(static row => row.Level);
        SP = Column(static row => row.SP);
        Description = Column(static row => row.Description);
        Effect = Column(static row => row.Effect);
        DistanceCm = Column(static row => row.DistanceCm);
        DistanceDashCm = Column(static row => row.DistanceDashCm);
        DamagePVP = Column(static row => row.DamagePVP);
        DamageStatic = Column(static row => row.DamageStatic);
        Damage = Column(static row => row.Damage);
        CoolDown = Column(static row => row.CoolDown);
        ArmorType = Column(static row => row.ArmorType);
        AttackType = Column(static row => row.AttackType);
        DRPS = Column(static row => row.DRPS);
        TransformationGaugeAdd = Column(static row => row.TransformationGaugeAdd);
        ActiveTargetorIndex = Column(static row => row.ActiveTargetorIndex);
        ActiveStateWorkTime = Column(static row => row.ActiveStateWorkTime);
        ActiveTargetType = Column(static row => row.ActiveTargetType);
        ActiveStateIndices.SetValues(rows.ConvertAll(static row => row.ActiveStateIndices.ToList()));

        // Copies one property of the rows into a new array, in list order.
        T[] Column<T>(Func<SkillLevelData, T> of) => [.. rows.Select(of)];
    }

    public sealed class OffsetTable : SerializableDictionary<int, int>;

    /// <summary>One level of one skill. The default value stands for none.</summary>
    public struct Handle(int offset, SkillLevelDataBlock dataBlock)
    {
        /// <summary>
        /// Mutable because MoveNextIteration advances the handle in place. -1 means before the
        /// first row.
        /// </summary>
        private int m_Offset = offset;
        private readonly SkillLevelDataBlock? m_DataBlock = dataBlock;

        public readonly int Offset => m_Offset;
        public readonly bool IsNull => !IsNotNull;
        /// <summary>
        /// Tests the block and not the offset, so a handle fresh from BeginIteration is not null
        /// although it has no row yet.
        /// </summary>
        public readonly bool IsNotNull => Engine.EngineObjects.Exists(m_DataBlock);

        /// <summary>
        /// This and the properties below read one cell of a column. On a null handle they throw, so
        /// test IsNull first.
        /// </summary>
        public readonly int Index => Block.Index[m_Offset];
        public readonly int SkillIndex => Block.SkillIndex[m_Offset];
        public readonly int Level => Block.Level[m_Offset];
        public readonly int SP => Block.SP[m_Offset];
        public readonly string Description => Block.Description[m_Offset];

        /// <summary>The reach in metres, between the two bodies.</summary>
        public readonly float Distance => Block.DistanceCm[m_Offset] * 0.01f;
        /// <summary>
        /// Centimetres to metres, as with Distance: 350 gives 3.5.
        /// </summary>
        public readonly float DistanceDash => Block.DistanceDashCm[m_Offset] * 0.01f;
        public readonly int DamagePVP => Block.DamagePVP[m_Offset];
        public readonly int DamageStatic => Block.DamageStatic[m_Offset];
        public readonly int Damage => Block.Damage[m_Offset];

        /// <summary>In seconds.</summary>
        public readonly int CoolDown => Block.CoolDown[m_Offset];
        public readonly ArmorTypes ArmorType => Block.ArmorType[m_Offset];
        public readonly AttackTypes AttackType => Block.AttackType[m_Offset];
        public readonly float DRPS => Block.DRPS[m_Offset];
        public readonly int ActiveTargetorIndex => Block.ActiveTargetorIndex[m_Offset];
        public readonly string Effect => Block.Effect[m_Offset];
        public readonly SerializableMultiArray<int>.Collection ActiveStateIndices => Block.ActiveStateIndices.Get(m_Offset);
        public readonly int ActiveStateWorkTime => Block.ActiveStateWorkTime[m_Offset];
        public readonly E_TARGETOR ActiveTargetType => Block.ActiveTargetType[m_Offset];
        public readonly float TransformationGaugeAdd => Block.TransformationGaugeAdd[m_Offset];

        /// <summary>
        /// The operator only silences the nullable warning; for a default handle this is still
        /// null.
        /// </summary>
        private readonly SkillLevelDataBlock Block => m_DataBlock!;

        public static Handle BeginIteration(SkillLevelDataBlock block) => new(-1, block);

        public void ResetIteration() => m_Offset = -1;

        /// <summary>
        /// Steps first and tests afterwards: from -1 the first call lands on row 0. With 3 rows the
        /// fourth call returns false and leaves the offset at 3, where nothing can be read.
        /// </summary>
        public bool MoveNextIteration() => ++m_Offset < Block.Index.Length;

        /// <summary>
        /// Null handles are equal whatever their offsets. Others must share both offset and block
        /// object, since the same offset in another block may be another row.
        /// </summary>
        public readonly bool IsEquals(Handle other) =>
            IsNull ? other.IsNull : m_Offset == other.m_Offset && ReferenceEquals(m_DataBlock, other.m_DataBlock);

        public readonly bool IsNotEquals(Handle other) => !IsEquals(other);

        public void Clear() => this = default;
    }
}

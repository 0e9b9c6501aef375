// The data of the kinds of actors beside the characters.

public partial class MonsterObjectData : LivingObjectData
{
    /// <summary>
    /// Handle is a struct, so a monster without a record reads as zeros and not as null, and each
    /// read gives a copy.
    /// </summary>
    public MonsterDataRecordBlock.Handle Record { get; set; }
}

public partial class ControllableObjectData : LivingObjectData;

public partial class BotObjectData : LivingObjectData;

public partial class MonsterDataRecordBlock
{
    /// <summary>
    /// The values are set when it is created; to change one, assign a new Handle.
    /// </summary>
    public struct Handle
    {
        public int OptimalAttackLower { get; init; }
        public int OptimalAttackUpper { get; init; }
        public int OptimalDefenceLower { get; init; }
        public int OptimalDefenceUpper { get; init; }
        public int AttributeOptimalAtkLower { get; init; }
        public E_ATTRIBUTE_OPTION_TYPE AttributeOptionType { get; init; }
    }
}

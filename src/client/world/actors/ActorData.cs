public partial class LivingObjectData
{
    /// <summary>The row of its kind's table: the class of a character, the kind of a monster.</summary>
    public int ID { get; set; }
    public int Level { get; set; }

    public int TotalAttack { get; set; }
    public int TotalDefence { get; set; }

    public virtual float GetAttributeStats(E_ATTRIBUTE_OPTION_TYPE attributeType) => 0;
}

public partial class CharacterObjectData : LivingObjectData
{
    public int TotalAttackBuff => TotalAttack;
    public int TotalDefenseBuff => TotalDefence;
}

public partial class MonsterObjectData : LivingObjectData
{
    public MonsterDataRecordBlock.Handle Record { get; set; }
}

public partial class ControllableObjectData : LivingObjectData;

public partial class BotObjectData : LivingObjectData;

public partial class MonsterDataRecordBlock
{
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

/*
 * Decides whether a skill may hit a target and maps attributes to their damage stats. One check
 * judges the target's relation to the user, the other its share of health; neither calls the
 * other. The two lookups read one table in opposite directions, so a new attribute needs a single
 * new row there.
 */
using Engine;
using StatusTypes = StatusData.StatusTypes;

// Whom a skill may target, and the stats of the attributes.
public static partial class UtilCode
{
    /// <summary>
    /// Both lookups take the first match, so no attribute or stat should stand in two rows.
    /// </summary>
    private static readonly (E_ATTRIBUTE_OPTION_TYPE Attribute, StatusTypes Damage)[] AttributeDamages =
    [
        (E_ATTRIBUTE_OPTION_TYPE.BEAST, StatusTypes.ATTRIBUTE_BEAST_DAM),
        (E_ATTRIBUTE_OPTION_TYPE.DEVIL, StatusTypes.ATTRIBUTE_DEVIL_DAM),
        (E_ATTRIBUTE_OPTION_TYPE.SPIRIT, StatusTypes.ATTRIBUTE_SPIRIT_DAM),
        (E_ATTRIBUTE_OPTION_TYPE.DRAGON, StatusTypes.ATTRIBUTE_DRAGON_DAM),
    ];

    /// <summary>
    /// Exists is tested before the switch, because the arms work on targetActor.
    /// </summary>
    public static bool IsValidTargetType(E_TARGETOR targetorType, LivingObject userActor, LivingObject? targetActor) => targetActor.Exists() && targetorType switch
    {
        E_TARGETOR.TARGET_PARTY => targetActor is CharacterObject && (targetActor == userActor || targetActor.IsInPlayerSquad()),
        E_TARGETOR.TARGET_ENEMY => userActor.Controllers.BattleStateController.IsEnemyRelationWith(targetActor),
        E_TARGETOR.TARGET_ALLY => !userActor.Controllers.BattleStateController.IsEnemyRelationWith(targetActor),
        _ => false,
    };

    /// <summary>
    /// Compares in percent: 30 of 120 is 25, which passes both comparisons at a condition of 25.
    /// </summary>
    public static bool CheckHpTargetType(E_TARGETOR_COMPARE_EXPRESS hpTargetType, float hpPercentCondition, float curHp, float maxHp) => hpTargetType switch
    {
        E_TARGETOR_COMPARE_EXPRESS.LESS_THAN_OR_EQUAL => curHp / maxHp * 100 <= hpPercentCondition,
        E_TARGETOR_COMPARE_EXPRESS.GREATER_THAN_OR_EQUAL => curHp / maxHp * 100 >= hpPercentCondition,
        _ => true,
    };

    /// <summary>The plain attack for no attribute.</summary>
    public static StatusTypes GetDamageStatusTypeByAttributeType(E_ATTRIBUTE_OPTION_TYPE attributeType)
    {
        foreach (var (attribute, damage) in AttributeDamages)
        {
            if (attribute == attributeType)
                return damage;
        }
        return StatusTypes.Attack;
    }

    /// <summary>
    /// A stat outside the table yields the default pair, hence the enumeration's zero value.
    /// </summary>
    public static E_ATTRIBUTE_OPTION_TYPE GetAttributeTypeByStatusType(StatusTypes statusType) =>
        AttributeDamages.FirstOrDefault(pair => pair.Damage == statusType).Attribute;
}

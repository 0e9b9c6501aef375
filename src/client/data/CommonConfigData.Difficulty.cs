/*
 * Rates a target as Easy, Normal or Hard and turns the rating into a colour. Monsters are measured
 * against the optimal attack, defence and attribute bounds of their record, through Rate.
 * Characters, controllable objects and bots are compared with the attacker's own totals, through
 * RateByShare, which never answers Easy.
 */
using Engine;

// How dangerous an enemy is to the player: his name and gauge take their colour from it.
public partial class CommonConfigData
{
    private static readonly Color m_ColorEasy = Color.White;
    private static readonly Color m_ColorNormal = Extension.FromBytes(255, 255, 180, 255);
    private static readonly Color m_ColorHard = Extension.FromBytes(240, 0, 0, 255);

    /// <summary>The red of warnings in windows: on their dark ground the other one cannot be read.</summary>
    private static readonly Color HardInWindow = Color.FromRgb(0xF0745F);

    public enum ReviseTypes
    {
        Easy = 0,
        Normal = 1,
        Hard = 2,
    }

    public static ReviseTypes GetReviseType(LivingObjectData attacker, MonsterObjectData target) => GetReviseType(attacker, target.Record);

    /// <summary>
    /// The cast picks the private overload for LivingObjectData; without it this method would call
    /// itself without end.
    /// </summary>
    public static ReviseTypes GetReviseType(CharacterObjectData attacker, MonsterDataRecordBlock.Handle target) =>
        GetReviseType((LivingObjectData)attacker, target);

    /// <summary>Counts the attacker's active buffs, and no attributes.</summary>
    public static ReviseTypes GetReviseTypeWithBuff(CharacterObjectData attacker, MonsterObjectData target) =>
        Rate(attacker.TotalAttackBuff, attacker.TotalDefenseBuff, target.Record, lacksAttribute: false);

    public static ReviseTypes GetReviseType(LivingObjectData attacker, CharacterObjectData target) => RateByShare(attacker, target);

    public static ReviseTypes GetReviseType(LivingObjectData attacker, ControllableObjectData target) => RateByShare(attacker, target);

    /// <summary>
    /// Passes 0 instead of the configured percentage, so a bot with even one point more attack or
    /// defence is Hard.
    /// </summary>
    public static ReviseTypes GetReviseType(CharacterObjectData attacker, BotObjectData target) => RateByShare(attacker, target, percent: 0);

    public static Color GetReviseColor(ReviseTypes type) => type switch
    {
        ReviseTypes.Easy => m_ColorEasy,
        ReviseTypes.Normal => m_ColorNormal,
        _ => m_ColorHard,
    };

    public static Color GetReviseColorInWindow(ReviseTypes type) => type is ReviseTypes.Easy or ReviseTypes.Normal ? GetReviseColor(type) : HardInWindow;

    private static ReviseTypes GetReviseType(LivingObjectData attacker, MonsterDataRecordBlock.Handle target)
    {
        var attribute = target.AttributeOptionType;
        // An attribute type of 0 sets no demand, so the attacker's attribute stats are then not
        // looked at.
        var lacksAttribute = attribute != 0 && attacker.GetAttributeStats(attribute) < target.AttributeOptimalAtkLower;
        return Rate(attacker.TotalAttack, attacker.TotalDefence, target, lacksAttribute);
    }

    private static ReviseTypes Rate(int attack, int defence, MonsterDataRecordBlock.Handle target, bool lacksAttribute)
    {
        // One shortfall is enough for Hard, however high the other values are.
        if (attack < target.OptimalAttackLower || defence < target.OptimalDefenceLower || lacksAttribute)
            return ReviseTypes.Hard;
        // Easy needs both values above their upper bounds. With bounds of 100 and 80, attack 150
        // and defence 80 is still Normal.
        return attack <= target.OptimalAttackUpper || defence <= target.OptimalDefenceUpper ? ReviseTypes.Normal : ReviseTypes.Easy;
    }

    private static ReviseTypes RateByShare(LivingObjectData attacker, LivingObjectData target) =>
        RateByShare(attacker, target, Singleton<ClientConfigDataTable>.instance.FindIntValue(ClientConfigData.Keys.StrongEnemyWarning, 0));

    /// <param name="percent">How much stronger than the attacker the target may be.</param>
    private static ReviseTypes RateByShare(LivingObjectData attacker, LivingObjectData target, int percent) =>
        Outdone(attacker.TotalAttack, target.TotalAttack, percent) || Outdone(attacker.TotalDefence, target.TotalDefence, percent)
            ? ReviseTypes.Hard
            : ReviseTypes.Normal;

    /// <summary>
    /// With 20 percent, an own value of 100 is outdone by 130 but not by 110; at 0 percent an equal
    /// value does not outdo. The first product is taken in int, so it has to fit one.
    /// </summary>
    private static bool Outdone(int own, int other, int percent) => own + own * percent * 0.01f < other;
}

public static partial class UtilCode
{
    /// <summary>Which of a trigger's effects are meant for this actor.</summary>
    public static EffectPlayerTypes ConvertToEffectPlayerType(LivingObject actor) => actor switch
    {
        BotObject or CharacterObject { CharacterType: CharacterTypes.ArenaEnemyBot } => EffectPlayerTypes.BotPlayer,
        CharacterObject { CharacterType: CharacterTypes.NetPlayer } => EffectPlayerTypes.NetPlayer,
        _ => EffectPlayerTypes.WildCard,
    };
}

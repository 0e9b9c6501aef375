using BNLib;

namespace Server;

/// <summary>Who may ask for something in the name of his guild.</summary>
internal enum GuildRight
{
    Member,

    /// <summary>The master and the sub-masters.</summary>
    Manager,
    Master,
}

/// <summary>A part of the guilds' business. Its requests say what right they take, and nobody else gets through.</summary>
internal abstract class GuildFeature : Feature
{
    protected Guilds Guilds => World.Get<Guilds>();

    /// <summary>A request of a member about his guild. <typeparamref name="TReply"/> refuses strangers and those who lack the right.</summary>
    protected void On<TRequest, TReply>(GuildRight right, Action<Player, Guild, TRequest> handle) where TRequest : Packet, new() where TReply : Packet, new() =>
        On<TRequest>((player, request) =>
        {
            if (Guilds.Of(player.Character) is not { } guild)
                player.Refuse<TReply>(E_RESULT.FAILED_NOT_EXIST_GUILD);
            else if (!Has(right, guild, player.Character))
                player.Refuse<TReply>(E_RESULT.FAILED_PROHIBIT);
            else
                handle(player, guild, request);
        });

    /// <summary>A cheat about the sender's guild that takes one number.</summary>
    protected CheatCommand WithGuild(Action<Player, Guild, long> change) => (player, arguments) =>
        Guilds.Of(player.Character) is { } guild && Cheats.WithNumber((_, number) => change(player, guild, number))(player, arguments);

    private static bool Has(GuildRight right, Guild guild, Character character) => right switch
    {
        GuildRight.Master => guild.IsMaster(character),
        GuildRight.Manager => guild.IsManager(character),
        _ => true,
    };
}

namespace Server;

/// <summary>No holy wars are fought on this server, so no realm holds a dungeon.</summary>
internal sealed class HolyDungeons : Feature
{
    protected override void Register() => On<CS_HolyDungeonOpenInfo>((player, _) => player.Send(new SC_HolyDungeonOpenInfo { byClientRequest = true }));
}

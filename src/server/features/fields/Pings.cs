namespace Server;

/// <summary>Shows a player's ping on the radars of his side on the host, his own among them.</summary>
internal sealed class Pings : Feature
{
    protected override void Register() => OnInHost<CS_HostActionCmd>(Relay);

    private static void Relay(PlayerActor sender, CS_HostActionCmd ping)
    {
        if (ping.actionCmd is not (HostActionCmd.GOTO_OBJECTIVE_AREA or HostActionCmd.WARNING_AREA) || !ping.actionPos.IsValid)
            return;

        var notice = new SC_HostActionCmd { result = E_RESULT.SUCCESSED, actorId = sender.Id, actionCmd = ping.actionCmd, actionPos = ping.actionPos };
        var rules = sender.Host.Rules;
        foreach (var player in sender.Host.Players.Where(player => rules.SideOf(player) == rules.SideOf(sender)))
            player.Send(notice);
    }
}

/*
 * Gives party tests their players: Join makes a Mate, which ties a client to its character and
 * user numbers, and the Mate's methods send requests and hand back what the server answers.
 * FormParty builds a ready party from these, and ComeBack resumes a lost connection.
 */
using Tests.Server;

namespace Tests;

/// <summary>A client of a party test, with the numbers by which the others name it.</summary>
internal sealed record Mate(ThinClient Client, long Number, long User, SC_ReconnectInfo Pass)
{
    public static Mate Of(ThinClient client, LocalServer server, string name)
    {
        // An unknown name gives zero for both numbers instead of failing here.
        var (number, user) = server.Run(world => world.Accounts.FindCharacter(name) is { } character ? (character.Number, character.User.Number) : default);
        return new(client, number, user, client.Wait<SC_ReconnectInfo>());
    }

    /// <summary>The party as the last sync has it; null when that was a failure.</summary>
    public PartyPlayInfo? Party => Client.TakeAll<SC_PartyPlaySync>()[^1] is { result: E_RESULT.SUCCESSED } sync ? sync.partyPlayInfo : null;

    /// <summary>
    /// Names the invitees by character number. The nick is a false one, so an invitation succeeds
    /// only if the server does not rely on it.
    /// </summary>
    public SC_PartyPlayReqInvite Invite(params long[] characters) =>
        Client.Ask<SC_PartyPlayReqInvite>(new CS_PartyPlayReqInvite { inviteePlayers = [.. characters.Select(number => new PartyPlayer { charNo = number, charNick = "Forged" })] });

    public E_RESULT Answer(bool isAccept) => Client.Ask<SC_PartyPlayRespInvite>(new CS_PartyPlayRespInvite { isAccept = isAccept }).result;

    public E_RESULT Kick(Mate member) => Client.Ask<SC_PartyPlayKickMember>(new CS_PartyPlayKickMember { userNo = member.User, charNo = member.Number }).result;

    public E_RESULT Entrust(long user) => Client.Ask<SC_PartyPlayMasterChange>(new CS_PartyPlayMasterChange { masterUserNo = user }).result;

    public E_RESULT Advertise(string title) => Client.Ask<SC_PartyPlayTitleChange>(new CS_PartyPlayTitleChange { title = title }).result;

    public E_RESULT AskToJoin(long party) => Client.Ask<SC_PartyPlayJoinRequest>(new CS_PartyPlayJoinRequest { partyKey = party }).result;

    public E_RESULT Admit(Mate applicant, bool isAccept = true) =>
        Client.Ask<SC_PartyPlayJoinAccept>(new CS_PartyPlayJoinAccept { acceptUserNo = applicant.User, isAccept = isAccept }).result;

    public void LoseConnection(LocalServer server) => Client.LoseConnection(server);
}

public abstract class PartyServerTest : ServerTest
{
    /// <summary>
    /// Numbers the players from 1, in step with the names that Play gives, since Join finds the
    /// character by name. A character played without Join would put the two out of step.
    /// </summary>
    private int count;

    private protected Mate Join(GivenCharacter? character = null) => Mate.Of(Play(character), server, $"Player{++count}");

    /// <summary>The first one is the master.</summary>
    private protected Mate[] FormParty(int size, GivenCharacter? character = null)
    {
        // ToArray makes the joining happen once; a lazy sequence would join new players at each
        // pass.
        var mates = Enumerable.Range(0, size).Select(_ => Join(character)).ToArray();
        mates[0].Invite([.. mates[1..].Select(mate => mate.Number)]);
        Assert.All(mates[1..], mate => Assert.Equal(E_RESULT.SUCCESSED, mate.Answer(true)));
        return mates;
    }

    /// <summary>
    /// Needs the connection lost beforehand, and uses the pass noted when the mate joined.
    /// </summary>
    private protected void ComeBack(Mate mate) => Assert.Equal(E_RESULT.SUCCESSED, Reconnect(mate.Client, mate.Pass).eResult);
}

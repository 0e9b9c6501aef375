namespace Server;

/// <summary>Where an account goes on: the realm that it chose last, and the character that is in the game, 0 for none.</summary>
internal sealed class LastPlayed
{
    public E_REALM Realm { get; set; }
    public long Character { get; set; }
}

/// <summary>Lets in who brings the login server's pass, and takes up lost connections.</summary>
internal sealed class Logins : Feature
{
    protected override void Register()
    {
        OnAnyConnection<CS_InquiryUserInfo>(LogIn);
        OnAnyConnection<CS_Reconnect>(Reconnect);
        OnLoggedIn<CS_ChangeLoginMemType>(static (player, request) => player.Account.State<Membership>().Type = request.memType);
        OnLoggedIn<CS_ChangeServer>((player, _) => player.Send(new SC_ChangeServer { result = E_RESULT.SUCCESSED_SAME_SERVER }));
    }

    public void LogOut(Connection connection)
    {
        if (connection.Player is not { } player)
            return;
        connection.Player = null;
        World.Players.Remove(player);
        World.Get<Characters>().Deselect(player);
    }

    private void LogIn(Connection connection, CS_InquiryUserInfo request)
    {
        if (World.Accounts.Find(request.masterNo, request.szConnectPass) is not { } account)
        {
            World.Send(connection, new SC_InquiryUserInfo { eResult = E_RESULT.FAILED_ZELQO_TOKEN_VERIFICATION });
            return;
        }

        var player = Admit(connection, account);
        account.State<LastPlayed>().Character = 0;
        account.State<Membership>().Type = request.memType;
        // The pass of the login also takes up a lost connection, even after a restart of the server.
        player.Send(new SC_ReconnectInfo { reconnectKey = account.Number, reconnectPass = request.szConnectPass });
        player.Send(Describe(account));
    }

    private void Reconnect(Connection connection, CS_Reconnect request)
    {
        if (World.Accounts.Find(request.reconnectKey, request.reconnectPass) is not { } account)
        {
            World.Send(connection, new SC_Reconnect { eResult = E_RESULT.FAILED_NOT_EXIST });
            return;
        }

        var player = Admit(connection, account);
        var reply = new SC_Reconnect { eResult = E_RESULT.SUCCESSED, serverTime = Clock.Epoch, mapIndex = SystemDefine.SCENE_ID_CreateCharacter };
        player.Selected = World.Accounts.FindCharacter(account.State<LastPlayed>().Character);
        if (player.Selected is not { } character)
        {
            player.Send(reply);
            player.Send(new SC_ReconnectInfo { reconnectKey = request.reconnectKey, reconnectPass = request.reconnectPass });
            World.Get<Characters>().ListAll(player);
            return;
        }

        player.Send(World.Fill(character, reply));
        // With it the client takes the line for whole again.
        player.Send(new SC_ReconnectInfo { reconnectKey = request.reconnectKey, reconnectPass = request.reconnectPass });
        player.Send(World.Fill(character, new SC_ReconnectCharacterInfo { charNo = character.Number }));
        player.Send(World.Fill(character, new SC_CharacterSelect { eResult = E_RESULT.SUCCESSED_NO_DIRTY, charNo = character.Number }));
        World.Raise(new Reconnected(player));
    }

    /// <summary>An account is in the game once: whoever was there before has to go.</summary>
    private Player Admit(Connection connection, Account account)
    {
        LogOut(connection);
        if (World.Players.Find(other => other.Account == account) is { } former)
        {
            former.HasLostConnection = true;
            former.Send(new SC_DisconnectedFromServer { eReason = E_RESULT.FAILED_LOGIN_DUPLICATE });
            LogOut(former.Connection);
        }
        World.Players.Add(connection.Player = new Player(World, connection, account));
        return connection.Player;
    }

    /// <summary>Only realms that the account has begun are in the list; a new account chooses its first one.</summary>
    private SC_InquiryUserInfo Describe(Account account)
    {
        var last = account.State<LastPlayed>().Realm;
        var realms = World.Accounts.CharactersOf(account).Select(character => character.Realm).Append(last).Except([E_REALM.NONE]);
        return new SC_InquiryUserInfo
        {
            eResult = E_RESULT.SUCCESSED,
            userInfoList = [.. realms.Select(realm => new UserInfo { userNo = account.In(realm).Number, realm = (byte)realm })],
            representUserNo = last == E_REALM.NONE ? 0 : account.In(last).Number,
            charInfoList = World.Get<Characters>().Slots(account),
            serverTime = Clock.Epoch,
            domainId = ServerNames.Domain,
            statusTarsk = World.Get<Realms>().StatusOf(E_REALM.TARSK),
            statusHollin = World.Get<Realms>().StatusOf(E_REALM.HOLLIN),
        };
    }
}

using static E_REWARD_TYPE;

namespace Server;

/// <summary>Delivers rewards and messages, also to those who are offline, and keeps them until they are taken or expire.</summary>
internal sealed partial class Mails : Feature
{
    private const int PageSize = 20;

    /// <summary>Of friends, and as many of strangers. One stranger cannot fill a mailbox.</summary>
    private const int MostMessages = 100, MostOfOneStranger = 10;

    /// <summary>Items that do not stack travel in lots that any bag can be cleared for.</summary>
    private const int MostPieces = 10;

    /// <summary>Whoever has a full stack need not use it up before he can take any of the rest.</summary>
    private const int LotsInStack = 10;

    private static readonly string PostOffice = MailText.Of(TextEnum.Mail_PostOffice);

    protected override void Register()
    {
        On<CS_MailList>(List);
        On<CS_MailRewardList>(ListChoices);
        On<CS_MailRetrieve>(Take);
        On<CS_MailRetrieveArr>(TakeAll);
        On<CS_MailSend>(Write);
        On<CS_MailDeleteMessages>(Delete);
        On<CS_MailBoxStatus>((player, _) => SendStatus(player));

        // The mailbox is the place where a player chooses.
        Gives(SELECT_PACKAGE, Forward);

        When<CharacterCreated>(created => Welcome(created.Character));
        WhenInGame(SendStatus);
        Cheat(E_CHEAT_TYPE.MAIL_SEND_REWARD, SendByCheat);
        Cheat(E_CHEAT_TYPE.MAIL_RESET, Reset);
    }

    /// <summary>Sends a mail for each reward; without any, a message to read.</summary>
    /// <param name="text">Made by <see cref="MailText"/>.</param>
    public void Send(Character receiver, string text, params IReadOnlyList<Reward> rewards)
    {
        if (rewards.Count == 0)
            Deliver(receiver, E_MAIL_TYPE.MESSAGE, PostOffice, text, Reward.Of(NONE, 0));
        foreach (var reward in rewards.SelectMany(InLots))
            Deliver(receiver, KindOf(reward), PostOffice, text, reward);
    }

    /// <summary>Sends what the receiver has earned or paid for, and not been given: it waits for him however long he is away.</summary>
    public void SendOwn(Character receiver, string text, params IReadOnlyList<Reward> rewards)
    {
        foreach (var reward in rewards.SelectMany(InLots))
            Deliver(receiver, KindOf(reward), PostOffice, text, reward, isOwn: true);
    }

    /// <summary>Sends an item that exists already and is the receiver's.</summary>
    /// <param name="isReturn">He had it before, so no goal counts it again.</param>
    public void SendOwn(Character receiver, string text, InvenItem item, bool isReturn = false)
    {
        InvenItem? piece = Tables.Find<ItemRawData>(item.dwItemIndex)?.MaxStack > 1 ? null : item;
        foreach (var lot in InLotsOf(Reward.Of(ITEM, item.wStackCnt, (int)item.dwItemIndex), LotsInStack))
            Deliver(receiver, KindOf(lot), PostOffice, text, lot, isOwn: true, piece, isReturn: isReturn);
    }

    /// <summary>Sends mails that any one character of the receiver's account may take.</summary>
    public void SendToAccount(Character receiver, string text, params IEnumerable<Reward> rewards)
    {
        foreach (var reward in rewards.SelectMany(InLots))
            Deliver(receiver, E_MAIL_TYPE.SHARE, PostOffice, text, reward);
    }

    /// <summary>Mails the part of a grant that cannot be handed over now.</summary>
    public void Forward(Receipt receipt, Reward reward)
    {
        if (reward.type != ITEM)
            SendOwn(receipt.Character, MailText.Of(TextEnum.Mail_ChooseOne), reward);
        else if (World.Get<DimensionRaids>().WordsFor(receipt) is var (sender, text))
            InLots(reward).ToList().ForEach(lot => Deliver(receipt.Character, E_MAIL_TYPE.ITEM, sender, text, lot, isOwn: true));
        else
            SendOverflow(receipt.Character, reward, receipt.IsReturn);
        receipt.Mailed.Add(reward);
    }

    /// <summary>What has not expired, newest first. A reward without a row waits until it has one again.</summary>
    public List<Letter> LettersOf(Character character)
    {
        // Older saves hold the bag's overflow without id or expiry.
        foreach (var overflow in character.State<Mailbox>().Letters.FindAll(letter => letter.Id == 0))
            SendOverflow(character, overflow.Reward, isReturn: false);

        List<Letter> letters = [];
        foreach (var box in BoxesOf(character))
        {
            box.Letters.RemoveAll(letter => letter.Expires <= Clock.Epoch);
            letters.AddRange(box.Letters.Where(letter => Packages.Exists(letter.Reward)));
        }
        return [.. letters.OrderByDescending(letter => letter.Id)];
    }

    private static Mailbox[] BoxesOf(Character character) => [character.State<Mailbox>(), character.Account.State<Mailbox>()];

    private static E_MAIL_TYPE KindOf(Reward reward) =>
        reward.type is ITEM or REWARD_CHARACTER_ITEM or PACKAGE or SELECT_PACKAGE or REWARD_RANDOM or REWARD_RANDOM_SET ? E_MAIL_TYPE.ITEM : E_MAIL_TYPE.POINT;

    /// <summary>
    /// What a full bag has left joins the last mail with the same item, so that it fills a few and not dozens. That mail stays the one
    /// which an open mailbox lists.
    /// </summary>
    private void SendOverflow(Character receiver, Reward reward, bool isReturn)
    {
        var letters = receiver.State<Mailbox>().Letters;
        var text = MailText.Of(TextEnum.Mail_BagWasFull);
        var last = letters.FindLastIndex(letter => letter.Text == text && letter.IsReturn == isReturn
            && letter.Expires > Clock.Epoch && (letter.Reward with { amount = reward.amount }).Equals(reward));
        if (last >= 0)
            reward.amount += letters[last].Reward.amount;
        foreach (var (place, lot) in InLotsOf(reward, LotsInStack).Index())
        {
            if (place == 0 && last >= 0)
                letters[last] = letters[last] with { Reward = lot };
            else
                Deliver(receiver, KindOf(lot), PostOffice, text, lot, isOwn: true, isReturn: isReturn);
        }
    }

    private static void Remove(Character character, IReadOnlyCollection<long> ids)
    {
        foreach (var box in BoxesOf(character))
            box.Letters.RemoveAll(letter => ids.Contains(letter.Id));
    }

    /// <summary>A mail is taken whole, so none holds more than could ever fit.</summary>
    private IEnumerable<Reward> InLots(Reward reward) => InLotsOf(reward, stackParts: 1);

    private IEnumerable<Reward> InLotsOf(Reward reward, int stackParts)
    {
        var lot = reward.type != ITEM ? uint.MaxValue
            : Tables.Find<ItemRawData>(reward.refIndex) is { MaxStack: > 1 } row ? (uint)((row.MaxStack + stackParts - 1) / stackParts)
            : MostPieces;
        for (var left = reward.amount; left > 0; left -= Math.Min(left, lot))
            yield return reward with { amount = Math.Min(left, lot) };
    }

    /// <summary>When a gift or a message that comes now is gone.</summary>
    private int NextExpiry => ServerClock.ToEpoch(Clock.Now.AddDays(Tables.Config(Keys.MailKeepDays).IntValue));

    private void Deliver(Character receiver, E_MAIL_TYPE type, string sender, string text, Reward reward, bool isOwn = false, InvenItem? piece = null, bool isFromFriend = false, bool isReturn = false)
    {
        Owner owner = type == E_MAIL_TYPE.SHARE ? receiver.Account : receiver;
        owner.State<Mailbox>().Letters.Add(new Letter(++World.State<MailIds>().Last, type, sender, text, reward, isOwn ? MailInfo.NeverExpires : NextExpiry)
        {
            Piece = piece,
            IsFromFriend = isFromFriend,
            IsReturn = isReturn,
        });
        World.PlayerOf(receiver)?.Send(new SC_MailArrived { mailType = type });
    }

    private void Welcome(Character character)
    {
        Send(character, MailText.Of(TextEnum.Mail_WelcomeLetter, character.Name));
        Send(character, MailText.Of(TextEnum.Mail_WelcomeGift), [.. GiftsOf("WelcomeMailPackage")]);

        var account = character.Account.State<AccountWelcome>();
        if (!account.IsSent)
            SendToAccount(character, MailText.Of(TextEnum.Mail_AccountGift), GiftsOf("WelcomeAccountMailPackage"));
        account.IsSent = true;

        IEnumerable<Reward> GiftsOf(string key) => World.Get<Packages>().ContentsOf(character, Tables.Config(key).IntValue);
    }

    private void SendStatus(Player player)
    {
        var letters = LettersOf(player.Character);
        player.Send(new SC_MailBoxStatus
        {
            result = E_RESULT.SUCCESSED,
            charNo = player.Character.Number,
            isHaveMail = letters.Exists(letter => letter.Type != E_MAIL_TYPE.MESSAGE),
            lastMessageMailId = letters.Find(letter => letter.Type == E_MAIL_TYPE.MESSAGE)?.Id ?? 0,
        });
    }

    private void List(Player player, CS_MailList request)
    {
        var byType = LettersOf(player.Character).ToLookup(letter => letter.Type);
        Mail[] page = [.. byType[request.type].Where(letter => request.prevMailId == 0 || letter.Id < request.prevMailId).Take(PageSize).Select(letter => letter.Describe())];
        player.Send(new SC_MailList
        {
            typeCount = [.. Enumerable.Range(0, (int)E_MAIL_TYPE.MAX).Select(type => byType[(E_MAIL_TYPE)type].Count())],
            count = (byte)page.Length,
            mails = page,
        });
    }

    private void Write(Player player, CS_MailSend request)
    {
        var receiver = request.receiverCharNo != 0 ? World.Accounts.FindCharacter(request.receiverCharNo) : World.Accounts.FindCharacter(request.receiverName);
        var text = PlayerText.Sanitize(request.message, (int)E_MAIL.MAX_MSG_LEN - 1, keepLineBreaks: true);
        var isFriend = receiver is not null && World.Get<Friends>().AreFriends(receiver, player.Character);
        var result = receiver is null ? E_RESULT.FAILED_MAIL_FIND_SENDER
            : text.Length == 0 ? E_RESULT.FAILED_INVALID_STRING
            : HasRoomFor(receiver, player.Character.Name, isFriend) ? E_RESULT.SUCCESSED
            : E_RESULT.FAILED_STACK_FULL;
        if (result == E_RESULT.SUCCESSED)
            Deliver(receiver!, E_MAIL_TYPE.MESSAGE, player.Character.Name, text, Reward.Of(NONE, 0), isFromFriend: isFriend);
        player.Send(new SC_MailSend { result = result });
    }

    /// <summary>For one more message of that sender.</summary>
    private bool HasRoomFor(Character receiver, string sender, bool isFriend)
    {
        var alike = LettersOf(receiver).FindAll(letter => letter.Type == E_MAIL_TYPE.MESSAGE && letter.IsFromFriend == isFriend);
        return alike.Count < MostMessages && (isFriend || alike.Count(letter => letter.Sender == sender) < MostOfOneStranger);
    }

    private void Delete(Player player, CS_MailDeleteMessages request)
    {
        long[] ids = [.. LettersOf(player.Character).Where(letter => letter.Type == E_MAIL_TYPE.MESSAGE).Select(letter => letter.Id).Intersect(request.mailIds)];
        Remove(player.Character, ids);
        player.Send(new SC_MailDeleteMessages { mailIds = ids, result = ids.Length > 0 ? E_RESULT.SUCCESSED : E_RESULT.FAILED_NOT_EXIST });
    }

    /// <summary>The reward's type, its row and its amount.</summary>
    private bool SendByCheat(Player player, string[] arguments)
    {
        if (arguments is not [var typeName, var row, var count] || !Enum.TryParse(typeName, out E_REWARD_TYPE type) || !World.Givers.ContainsKey(type)
            || !uint.TryParse(count, out var amount) || (type == ITEM && (amount > ushort.MaxValue || Tables.Find<ItemRawData>(row.ToInt32()) is null)))
            return false;
        Send(player.Character, MailText.Of(TextEnum.Mail_Gift), Reward.Of(type, amount, row.ToInt32()));
        return true;
    }

    private static bool Reset(Player player, string[] arguments)
    {
        foreach (var box in BoxesOf(player.Character))
            box.Letters.Clear();
        return true;
    }

    private sealed class MailIds
    {
        public long Last { get; set; }
    }

    private sealed class AccountWelcome
    {
        public bool IsSent { get; set; }
    }
}

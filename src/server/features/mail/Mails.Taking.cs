/*
 * Pays out the rewards of mails, one by its id or as many as fit, and lists what a package offers
 * to choose from. Both ways of taking collect opened mails through TryAdd, which hands nothing
 * out. Pay then removes the collected letters and grants their rewards together.
 */
namespace Server;

// A mail is paid and removed in one transaction. What is paid is what was stored, whatever the request says.
internal sealed partial class Mails
{
    private Packages Packages => World.Get<Packages>();

    /// <summary>
    /// LettersOf leaves out expired mails and rewards without a row, so those are not found either.
    /// </summary>
    private Letter? FindRewardMail(Character character, long id) => LettersOf(character).Find(letter => letter.Id == id && letter.Type != E_MAIL_TYPE.MESSAGE);

    /// <summary>Empty for anything but a package to choose from. An item by class is named as the item that it comes to.</summary>
    private Reward[] ChoicesOf(Character character, Letter? letter) => letter?.Reward is not { type: E_REWARD_TYPE.SELECT_PACKAGE } package ? [] :
    [
        .. from line in Packages.ContentsOf(character, (int)package.refIndex)
           from choice in line.type == E_REWARD_TYPE.REWARD_CHARACTER_ITEM ? Packages.Open(character, line) : [line]
           select choice with { amount = choice.amount * package.amount },
    ];

    private void ListChoices(Player player, CS_MailRewardList request)
    {
        var choices = ChoicesOf(player.Character, FindRewardMail(player.Character, request.mailId));
        player.Send(new SC_MailRewardList
        {
            mailId = request.mailId,
            result = choices.Length > 0 ? E_RESULT.SUCCESSED : E_RESULT.FAILED_NOT_EXIST,
            rewardCnt = choices.Length,
            reward = choices,
        });
    }

    private void Take(Player player, CS_MailRetrieve request)
    {
        List<Opened> taken = [];
        var result = TryAdd(player.Character, request.mailId, request.retrievedInfo, taken);
        // Pay runs only on success, and before the reply goes out, since the reply carries its
        // result.
        player.Send(new SC_MailRetrieve { mailId = request.mailId, result = result, rewards = result == E_RESULT.SUCCESSED ? Pay(player.Character, taken) : default });
    }

    /// <summary>Pays those that fit. When none does, the reply has the reason of the last.</summary>
    private void TakeAll(Player player, CS_MailRetrieveArr request)
    {
        var (taken, refusal) = (new List<Opened>(), E_RESULT.FAILED_NOT_EXIST);
        // Intersect drops ids that are not the character's and yields a repeated one once, so no
        // mail is paid twice. The order of the request decides who gets scarce room.
        foreach (var id in request.mailIds.Intersect(LettersOf(player.Character).Select(letter => letter.Id)))
        {
            // With no choice given, a package to choose from matches no offer and stays in the
            // mailbox.
            if (TryAdd(player.Character, id, default, taken) is var result and not E_RESULT.SUCCESSED)
                refusal = result;
        }

        if (taken.Count == 0)
            player.Refuse<SC_MailRetrieveArr>(refusal);
        else
            player.Send(new SC_MailRetrieveArr { mailIds = [.. taken.Select(static mail => mail.Letter.Id)], result = E_RESULT.SUCCESSED, rewards = Pay(player.Character, taken) });
    }

    /// <summary>Adds a mail, if what it comes to finds room beside the others.</summary>
    private E_RESULT TryAdd(Character character, long id, Reward choice, List<Opened> taken)
    {
        if (FindRewardMail(character, id) is not { } letter)
            return E_RESULT.FAILED_NOT_EXIST;

        // Only type and row must match; the amount is that of the offer. No match gives the
        // default reward, whose type NONE is refused next.
        var reward = letter.Reward.type != E_REWARD_TYPE.SELECT_PACKAGE ? letter.Reward
            : ChoicesOf(character, letter).FirstOrDefault(offered => (offered.type, offered.refIndex) == (choice.type, choice.refIndex));
        if (reward.type == E_REWARD_TYPE.NONE)
            return E_RESULT.FAILED_WRONG_INPUT1;

        // Opened once and kept, so that Pay grants the very list for which room was checked.
        var opened = Packages.Open(character, reward);
        // A mail that does not fit is not added, so a smaller one after it still can be.
        var room = World.Get<Inventory>().CheckRoom(character, taken.SelectMany(static mail => mail.Rewards).Concat(opened));
        if (room == E_RESULT.SUCCESSED)
            taken.Add(new(letter, opened));
        return room;
    }

    private RewardToInvenResult Pay(Character character, List<Opened> taken)
    {
        Remove(character, taken.ConvertAll(static mail => mail.Letter.Id));
        // Returned mails are granted apart from the gained ones, so that they do not count as
        // newly earned.
        var (returned, gained) = (taken.FindAll(static mail => mail.Letter.IsReturn), taken.FindAll(static mail => !mail.Letter.IsReturn));
        var granted = World.Grant(character, E_REWARD_WHY.MAILBOX, gained.SelectMany(static mail => mail.Rewards), returned.SelectMany(static mail => mail.Rewards));
        // A grant knows only rows and amounts; Restore brings back the stored pieces, returned
        // ones included.
        var result = World.Get<Inventory>().Restore(character, granted, [.. taken.Select(static mail => mail.Letter.Piece).OfType<InvenItem>()]);

        // Their attributes are not there before the pieces are restored.
        foreach (var piece in gained.Select(static mail => mail.Letter.Piece).OfType<InvenItem>().Where(static piece => piece.attributeOptionIndex != 0))
            World.Raise(new Acted(character, CONTENTS_ACTION.GET_ATTRIBUTE_EQUIP_ITEM, Subject: (int)piece.dwItemIndex));
        return result;
    }

    private sealed record Opened(Letter Letter, List<Reward> Rewards);
}

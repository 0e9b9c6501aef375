namespace Server;

/// <summary>The mails of a character, or those that any character of an account may take. Oldest first.</summary>
internal sealed class Mailbox
{
    public List<Letter> Letters { get; } = [];
}

/// <param name="Sender">A character's name, or a <see cref="MailText"/>; so is the text.</param>
/// <param name="Expires">In seconds since 1970.</param>
internal sealed record Letter(long Id, E_MAIL_TYPE Type, string Sender, string Text, Reward Reward, int Expires)
{
    /// <summary>The very item that the reward stands for, with its level and options.</summary>
    public InvenItem? Piece { get; init; }

    /// <summary>Its sender was the receiver's friend when he wrote it.</summary>
    public bool IsFromFriend { get; init; }

    /// <summary>The receiver had it before.</summary>
    public bool IsReturn { get; init; }

    public Mail Describe() => new() { mailId = Id, type = Type, senderName = Sender, message = Text, reward = Reward, expireAt = Expires };
}

/// <summary>Words of a system mail, which each client reads in its own language.</summary>
internal static class MailText
{
    /// <param name="name">Stands in the text for "#name#".</param>
    public static string Of(TextEnum text, string name = "") => name == "" ? $"<text={(int)text}>" : $"<text={(int)text} #name#={AsOneWord(name)}>";

    private static string AsOneWord(string value) => PlayerText.Sanitize(value, value.Length).Replace(' ', '\u00A0').Replace('=', '\uFF1D');
}

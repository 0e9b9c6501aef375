/// <summary>The actors of the scene that the server has given one squad key.</summary>
public sealed class Squad(E_SQUAD_TYPE squadType, long squadKey)
{
    /// <summary>
    /// Characters and bots are kept in separate lists, as looking up, leaving and naming differ
    /// between them; TotalActorCount adds the two.
    /// </summary>
    private readonly List<CharacterObject> m_MemberList = [];
    private readonly List<BotObject> m_BotList = [];

    // Who left last, until one of the other kind takes the place.
    private string m_LeaveMemberNick = "", m_LeaveBotName = "";

    public E_SQUAD_TYPE SquadType => squadType;
    public long SquadKey => squadKey;
    public List<CharacterObject> MemberList => m_MemberList;
    public List<BotObject> BotList => m_BotList;
    public int MemberCount => m_MemberList.Count;
    public int BotCount => m_BotList.Count;
    public int TotalActorCount => MemberCount + BotCount;

    /// <summary>
    /// The two overloads differ only in the argument's type: a uint is an actor id, a long is a
    /// character number. A cast to the wrong type compiles and searches by the wrong key.
    /// </summary>
    public CharacterObject? GetPartyMember(uint actorID) => Find(m_MemberList, actorID);

    public CharacterObject? GetPartyMember(long CharacterNumber) => m_MemberList.Find(member => member.CharacterData.CharacterNumber == CharacterNumber);

    public BotObject? GetPartyBot(uint actorID) => Find(m_BotList, actorID);

    public void JoinActor(LivingObject actor)
    {
        if (actor is CharacterObject character)
        {
            m_MemberList.Add(character);
            TellOfReplacement(ref m_LeaveBotName, character.CharacterData.CharacterNick);
        }
        else if (actor is BotObject bot)
        {
            m_BotList.Add(bot);
            TellOfReplacement(ref m_LeaveMemberNick, bot.Name);
        }
        // Runs for an actor of any kind, even one that joined neither list.
        PartyManager.instance.StartMemberChangeEffect(actor);
    }

    /// <summary>The actor may be destroyed already.</summary>
    public void LeaveActor(uint actorID)
    {
        // FindAll returns a list of its own, so removing from m_MemberList does not disturb the
        // loop. An unknown id gives an empty list and changes nothing.
        foreach (var member in m_MemberList.FindAll(member => member.ActorID == actorID))
        {
            m_MemberList.Remove(member);
            m_LeaveMemberNick = member.CharacterData.CharacterNick;
        }
        foreach (var bot in m_BotList.FindAll(bot => bot.ActorID == actorID))
        {
            m_BotList.Remove(bot);
            m_LeaveBotName = bot.BotData.Name;
        }
    }

    private static T? Find<T>(List<T> actors, uint actorID) where T : LivingObject
    {
        foreach (var actor in actors)
        {
            if (actor.ActorID == actorID)
                return actor;
        }
        return null;
    }

    /// <summary>
    /// Announces that a newcomer took a leaver's place. If A leaves and bot B joins, the banner
    /// names A and B; a further bot C finds the name empty and is not announced.
    /// </summary>
    private void TellOfReplacement(ref string leaver, string newcomer)
    {
        const TextEnum Message = TextEnum.MESSAGE_Party_01;
        if (leaver.Length > 0 && PartyManager.instance.PlayerSquad == this)
            PartyTexts.Banner(Message.Text(leaver, newcomer), TextDataTable.instance.GetSoundKey(Message) ?? "");
        // Cleared even when no banner was shown, so that an old leaver is not matched with
        // somebody who joins much later.
        leaver = "";
    }
}

/// <summary>Members greet each other once a day, and are paid for it.</summary>
public sealed partial class GuildInformation
{
    private const int SecondsOfDay = 86400;

    /// <summary>
    /// Numbers of the characters the player has greeted since the last reset. As a set it takes the
    /// same number twice without effect.
    /// </summary>
    private readonly HashSet<long> m_GreetingFromMeGuildMembers = [];
    private readonly HashSet<long> m_GreetingToMeGuildMembers = [];
    /// <summary>
    /// Server time in seconds at which both sets expire.
    /// </summary>
    private int m_NextGreetingInitTime;

    public void InitGreetingInfo(SC_CharacterGreetingInit notice)
    {
        ClearGreetings();
        m_NextGreetingInitTime = notice.greetingDate;
        // Has to run before the sets are filled. If the date is already past, this call moves it
        // on by a day and empties both sets, which would throw away the numbers from the notice if
        // they were in already.
        CheckGreetingInitialized();
        m_GreetingFromMeGuildMembers.UnionWith(notice.greetingCharNoVec);
        m_GreetingToMeGuildMembers.UnionWith(notice.greetingRecvCharNoVec);
    }

    /// <summary>Starts the next day when it is time; true if it was.</summary>
    public bool CheckGreetingInitialized()
    {
        if (!NetworkManager.instance.serverTime.IsPast(m_NextGreetingInitTime))
            return false;

        // Counts on from the old due time, not from now, so the reset keeps its hour however late
        // the call comes: due at 1000 and called at 5000, the next is 87400.
        m_NextGreetingInitTime += SecondsOfDay;
        m_GreetingFromMeGuildMembers.Clear();
        m_GreetingToMeGuildMembers.Clear();
        return true;
    }

    /// <summary>
    /// Rolls the day over before it looks, so no timer is needed: the first question after the
    /// reset time empties the sets itself.
    /// </summary>
    public bool IsGreetingFromMeGuildMember(long characterNumber)
    {
        CheckGreetingInitialized();
        return m_GreetingFromMeGuildMembers.Contains(characterNumber);
    }

    public bool IsGreetingToMeGuildMember(long characterNumber)
    {
        CheckGreetingInitialized();
        return m_GreetingToMeGuildMembers.Contains(characterNumber);
    }

    public void AddGreetingFromMeGuildMember(long charNo) => m_GreetingFromMeGuildMembers.Add(charNo);

    public void AddGreetingToMeGuildMember(long charNo) => m_GreetingToMeGuildMembers.Add(charNo);

    public void ResponseGuildMemberGreeting(SC_GuildMemberGreeting reply)
    {
        if (GetInfo(reply.greetingCharNo) is not { } member)
        {
            TellGuild(TextEnum.Guild_Care_Message_NotMember.Text());
            return;
        }

        // Asked before the switch because it may also start a new day. The number added on success
        // then lands in the set just emptied and isn't wiped by the next lookup.
        var greetedMe = IsGreetingToMeGuildMember(member.charNo);
        switch (reply.result)
        {
            case E_RESULT.FAILED_GUILD_MEMBER_LOGOUT:
                TellGuild(TextEnum.Guild_Care_Message_NotInGame, member.char_nick);
                break;
            case E_RESULT.FAILED_GREETING_ALREADY_DONE:
                TellGuild(greetedMe ? TextEnum.Guild_UI_Greeting_Send04 : TextEnum.Guild_UI_Greeting_Send02, member.char_nick);
                break;
            case E_RESULT.SUCCESSED:
                PacketFlow.UpdateRewardInvenResult(reply.rewards);
                // Sums only the guild marks for the message: marks of 10 and 5 beside another
                // reward of 100 give 15.
                var marks = reply.rewards.rewardInvenWithoutItemArr.Where(static reward => reward.type == E_REWARD_TYPE.GUILD_MARK).Sum(static reward => reward.amount);
                TellGuild((greetedMe ? TextEnum.Guild_UI_Greeting_Send03 : TextEnum.Guild_UI_Greeting_Send01).Text(member.char_nick, marks));
                AddGreetingFromMeGuildMember(member.charNo);
                break;
        }
    }

    public void ResponseGuildMemberGreetingDelivery(SC_GuildMemberGreetingDelivery notice)
    {
        if (GetInfo(notice.charNo) is not { } member)
            return;

        // Both flags are read before the add below, so the second tells whether he had greeted the
        // player earlier today. Adding first would make it true for a first greeting too.
        var text = (IsGreetingFromMeGuildMember(member.charNo), IsGreetingToMeGuildMember(member.charNo)) switch
        {
            (true, true) => TextEnum.Guild_UI_Greeting_Receive04,
            (true, false) => TextEnum.Guild_UI_Greeting_Receive03,
            (false, true) => TextEnum.Guild_UI_Greeting_Receive02,
            _ => TextEnum.Guild_UI_Greeting_Receive01,
        };
        AddGreetingToMeGuildMember(member.charNo);
        ChatManager.instance.EnqueueGuildGreetingMessage(text.Text(member.char_nick), member.charNo);
    }

    private void ClearGreetings()
    {
        m_NextGreetingInitTime = 0;
        m_GreetingFromMeGuildMembers.Clear();
        m_GreetingToMeGuildMembers.Clear();
    }
}

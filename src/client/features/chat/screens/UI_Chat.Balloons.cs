using Engine;

public sealed partial class UI_Chat
{
    private const float CharacterBalloonSeconds = 5, MonsterBalloonSeconds = 3;

    /// <summary>Shows a line over its speaker, if he is in the scene.</summary>
    public void ProcessChatBalloon(ChatClass chat)
    {
        // What was said while the chat was off, as in a duel, is over.
        if ((DeviceClock.Now - chat.time).TotalSeconds > CharacterBalloonSeconds)
            return;

        foreach (var character in CharacterManager.instance.CharacterList)
        {
            if (character.IsPlayer() ? chat.IsFromSelectedRealm() : chat.CheckSenderNick(character.CharacterData))
            {
                AddShowChatBalloon(character, chat, CharacterBalloonSeconds);
                return;
            }
        }
        AddShowChatBalloon(FindSpeakingMonsterOrNPC(chat), chat, MonsterBalloonSeconds);
    }

    private static LivingObject? FindSpeakingMonsterOrNPC(ChatClass chat) => chat switch
    {
        ChatMonsterClass monster => MonsterManager.instance.GetMonsterByFieldObjectID(monster.fieldMobID),
        ChatNpcClass { IsRoamingNPC: true } roaming => MonsterManager.instance.GetMonsterByFieldObjectID(roaming.fieldNpcID),
        ChatNpcClass npc => NPCManager.instance.GetNPC(npc.fieldNpcID),
        _ => null,
    };

    private static void AddShowChatBalloon(LivingObject? actor, ChatClass chat, float duration)
    {
        if (!UI_SpeechBalloon.CanSpeak(actor))
            return;
        if (actor.SpeechBalloon.Exists())
        {
            actor.SpeechBalloon.ShowMessage(chat, duration);
            return;
        }

        UIManager.instance.NewAsync<UI_SpeechBalloon>((_, screen) =>
        {
            // Meanwhile he may have gone, or got a balloon for another line.
            if (UI_SpeechBalloon.CanSpeak(actor) && !actor.SpeechBalloon.Exists())
                ((UI_SpeechBalloon)screen).Init(actor);
            else
                screen.Close();
            AddShowChatBalloon(actor, chat, duration);
        });
    }
}

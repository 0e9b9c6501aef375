/*
 * Takes calls to show, refresh and hide a character's popup; their bodies are empty, so they
 * change nothing.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_CharacterInfo_Popup : UIPopup
{
    public static void Show(ChatCharacterInfo info, FriendRequestState friendRequestState, long partyKey, bool isUnique) { }

    public static void RefreshUI() { }

    public static void Hide() { }
}

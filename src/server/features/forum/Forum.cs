using System.Security.Cryptography;

namespace Server;

/// <summary>Gives each character that comes into the game a key for the forum. The pages here are the same for all, so none asks for it.</summary>
internal sealed class Forum : Feature
{
    protected override void Register() =>
        When<CharacterSelected>(selected => selected.Player.Send(new SC_ForumCharacterToken { forumKey = RandomNumberGenerator.GetHexString(32) }));
}

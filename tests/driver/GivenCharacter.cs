/*
 * Puts a character on a local server for a test: a thin client logs in with the serial, creates it
 * from the record's realm, name and class, and is disposed.
 */
using Server;
using Tests.Server;

namespace Tests;

public sealed record GivenCharacter(E_CHARACTER_INDEX Class = E_CHARACTER_INDEX.WARRIOR, E_REALM Realm = E_REALM.TARSK, string Name = "Torgan");

internal static class ServerControl
{
    public static void Give(this LocalServer server, string serial, GivenCharacter character)
    {
        using var client = new ThinClient();
        client.LogIn(server, serial);
        client.Create(character.Realm, character.Name, character.Class);
    }

    public static void Advance(this LocalServer server, TimeSpan time) => Thread.Sleep(1);
}

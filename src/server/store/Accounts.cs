/*
 * Keeps the rows of accounts and characters, and hands them out as records that reach their
 * documents through the same store. Lookups differ only in the condition that they pass to one of
 * two private readers. Changes go through the database's open transaction: later reads here
 * already see them, but they last only once that is committed, and a rollback takes them back.
 */
using System.Security.Cryptography;
using System.Text;

namespace Server;

/// <summary>Finds and creates accounts and characters. Tokens and passes are stored as hashes.</summary>
internal sealed class Accounts(Database database, Documents documents)
{
    public Account? Find(string serial) => AccountWhere("serial = @0", serial);

    /// <summary>Null when the pass is not the account's latest.</summary>
    public Account? Find(long number, string pass) => AccountWhere("number = @0 and pass = @1", number, Hash(pass));

    public bool HasToken(Account account, string token) => AccountWhere("number = @0 and token = @1", account.Number, Hash(token)) is not null;

    public Account FindOrCreate(string serial)
    {
        // Inserts nothing when the serial is known, so the read that follows finds a row either
        // way.
        database.Write("insert into account (serial) select @0 where not exists (select 1 from account where serial = @0)", serial);
        return Find(serial)!;
    }

    /// <summary>The first login binds its token to the account; later ones must bring the same. The new pass replaces the last.</summary>
    public (Account Account, string Pass)? LogIn(string serial, string token)
    {
        var (number, pass) = (FindOrCreate(serial).Number, RandomNumberGenerator.GetHexString(32));
        // Touches the row only while its token is still the column's default or has the same hash.
        // With another token the old pass stays, so the lookup by the new pass finds nothing and
        // the login yields null.
        database.Write("update account set token = @1, pass = @2 where number = @0 and token in ('', @1)", number, Hash(token), Hash(pass));
        return Find(number, pass) is { } account ? (account, pass) : null;
    }

    /// <summary>Oldest first.</summary>
    public List<Character> CharactersOf(Account account) => CharactersWhere("account = @0", account.Number);

    /// <summary>Oldest first.</summary>
    public List<Character> CharactersIn(E_REALM realm) => CharactersWhere("realm = @0", (int)realm);

    public Character? FindCharacter(long number) => CharactersWhere("number = @0", number).SingleOrDefault();

    /// <summary>In any letter case.</summary>
    public Character? FindCharacter(string name) => CharactersWhere("name = @0", name).SingleOrDefault();

    /// <summary>
    /// Names are unique across realms whatever the case of ASCII letters: with "Abc" stored, "aBC"
    /// makes the insert throw. The row is read back for the number that SQLite gave it.
    /// </summary>
    public Character CreateCharacter(Account account, E_REALM realm, string name)
    {
        database.Write("insert into character (account, realm, name) values (@0, @1, @2)", account.Number, (int)realm, name);
        return FindCharacter(name)!;
    }

    /// <summary>
    /// Records already held keep the old name; only the returned copy has the new one.
    /// </summary>
    public Character Rename(Character character, string name)
    {
        database.Write("update character set name = @0 where number = @1", name, character.Number);
        return character with { Name = name };
    }

    public void Delete(Character character)
    {
        database.Write("delete from character where number = @0", character.Number);
        // Also drops the loaded documents, which the commit could otherwise write back. Those of
        // the user stay.
        documents.Delete(Scope.Character, character.Number);
    }

    /// <summary>Deletes what the account's characters in a realm shared.</summary>
    public void Forget(User user) => documents.Delete(Scope.User, user.Number);

    private static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    /// <summary>
    /// The condition becomes part of the SQL, so pass fixed text and put values in the parameters.
    /// It must match one row at most, or SingleOrDefault throws.
    /// </summary>
    private Account? AccountWhere(string condition, params object[] values) =>
        database.Read($"select number from account where {condition}", row => new Account(documents, row.GetInt64(0)), values).SingleOrDefault();

    /// <summary>
    /// Numbers only grow, so ordering by them gives the order of creation.
    /// </summary>
    private List<Character> CharactersWhere(string condition, object value) => database.Read(
        $"select number, account, realm, name from character where {condition} order by number",
        row => new Character(documents, row.GetInt64(0), new Account(documents, row.GetInt64(1)), (E_REALM)row.GetInt32(2), row.GetString(3)),
        value);
}

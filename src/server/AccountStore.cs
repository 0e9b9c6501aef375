using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>An account, the realm it played last, and the character that is in the game, 0 for none.</summary>
internal sealed record Account(long Number, E_REALM Realm, long Character)
{
    /// <summary>Every realm knows the account by a number of its own.</summary>
    public long UserNumber(E_REALM realm) => Number * 10 + (int)realm;
}

/// <param name="Form">The choices of face, hair and colours.</param>
/// <param name="Map">The last field; 0 before the first.</param>
/// <param name="DeleteTime">When it disappears, in seconds since 1970; 0 for a character that stays.</param>
internal sealed record Character(
    long Number, long Account, E_REALM Realm, string Name, int Class, int Level, long Experience, ushort[] Form, int Map, int DeleteTime);

/// <summary>Accounts and their characters, in one file. Passes are kept as digests.</summary>
internal sealed class AccountStore : IDisposable
{
    /// <summary>A character's number names the shard that it was made on; this server is shard 1.</summary>
    private const string Schema = """
        create table account (
            number integer primary key autoincrement,
            serial text not null unique,
            pass text not null default '',
            realm integer not null default 0,
            character integer not null default 0);
        create table character (
            number integer primary key autoincrement,
            account integer not null references account,
            realm integer not null,
            name text not null unique collate nocase,
            class integer not null,
            level integer not null default 1,
            experience integer not null default 0,
            form text not null,
            map integer not null default 0,
            delete_time integer not null default 0);
        insert into sqlite_sequence (name, seq) values ('character', 100000000000000);
        pragma user_version = 1;
        """;

    private readonly SqliteConnection connection;
    private readonly Lock gate = new();

    public AccountStore(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        connection.Open();
        if (Read("pragma user_version", row => row.GetInt32(0)).Single() == 0)
            Write(Schema);
    }

    /// <summary>Finds or makes the account, and gives it a new pass in place of the last.</summary>
    public (long Account, string Pass) Login(string serial)
    {
        var pass = RandomNumberGenerator.GetHexString(32);
        Write("insert into account (serial) values (@0) on conflict do nothing", serial);
        return Read("update account set pass = @1 where serial = @0 returning number", row => (row.GetInt64(0), pass), serial, Digest(pass)).Single();
    }

    /// <summary>None when the pass is not the account's last one.</summary>
    public Account? Find(long number, string pass) => Read(
        "select number, realm, character from account where number = @0 and pass = @1",
        row => new Account(row.GetInt64(0), (E_REALM)row.GetInt32(1), row.GetInt64(2)), number, Digest(pass)).SingleOrDefault();

    public void Save(Account account) => Write(
        "update account set realm = @1, character = @2 where number = @0", account.Number, (int)account.Realm, account.Character);

    /// <summary>The account's characters, oldest first, without those whose time is up.</summary>
    public List<Character> Characters(long account, int now)
    {
        Write("delete from character where account = @0 and delete_time between 1 and @1", account, now);
        return Read("select * from character where account = @0 order by number", ReadCharacter, account);
    }

    public bool IsNameTaken(string name) => Read("select 1 from character where name = @0", row => true, name).Count > 0;

    /// <summary>None when the name was taken meanwhile.</summary>
    public Character? Create(long account, E_REALM realm, string name, int characterClass, ushort[] form) => Read(
        "insert into character (account, realm, name, class, form) values (@0, @1, @2, @3, @4) on conflict do nothing returning *",
        ReadCharacter, account, (int)realm, name, characterClass, string.Join(' ', form)).SingleOrDefault();

    public void Save(Character character) => Write(
        "update character set map = @1, delete_time = @2 where number = @0", character.Number, character.Map, character.DeleteTime);

    /// <summary>How many characters of each realm the player has, for the list of servers.</summary>
    public List<(E_REALM Realm, int Count)> CountCharacters(string serial) => Read(
        "select realm, count(*) from character where account = (select number from account where serial = @0) group by realm",
        row => ((E_REALM)row.GetInt32(0), row.GetInt32(1)), serial);

    public void Dispose() => connection.Dispose();

    private static string Digest(string pass) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(pass)));

    private static Character ReadCharacter(SqliteDataReader row) => new(
        row.GetInt64(0), row.GetInt64(1), (E_REALM)row.GetInt32(2), row.GetString(3), row.GetInt32(4), row.GetInt32(5), row.GetInt64(6),
        [.. row.GetString(7).Split(' ').Select(choice => ushort.Parse(choice, CultureInfo.InvariantCulture))], row.GetInt32(8), row.GetInt32(9));

    private void Write(string sql, params object[] values) => Read(sql, row => true, values);

    /// <summary>The web server asks from threads of its own.</summary>
    private List<T> Read<T>(string sql, Func<SqliteDataReader, T> read, params object[] values)
    {
        lock (gate)
        {
            using var command = connection.CreateCommand();
            command.CommandText = sql;
            for (var i = 0; i < values.Length; i++)
                command.Parameters.AddWithValue($"@{i}", values[i]);

            using var rows = command.ExecuteReader();
            var list = new List<T>();
            while (rows.Read())
                list.Add(read(rows));
            return list;
        }
    }
}

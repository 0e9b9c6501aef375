using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>The server's one SQLite file. The first change begins a transaction, so work that changes nothing touches no disk.</summary>
internal sealed class Database : IDisposable
{
    private readonly SqliteConnection connection;
    private bool isChanging;

    /// <exception cref="AccountsException">The file is damaged, or cannot be written.</exception>
    public Database(string file)
    {
        var isNew = !File.Exists(file);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);

            // To SQLite an empty file is as good as none, and it would begin anew.
            if (!isNew && new FileInfo(file).Length == 0)
                throw new InvalidDataException("it is empty");

            connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
            connection.Open();
            Execute("pragma journal_mode = wal; pragma synchronous = normal");
            if (Read("pragma quick_check(1)", row => row.GetString(0)).Single() is not "ok" and var fault)
                throw new InvalidDataException(fault);

            var version = Read("pragma user_version", row => row.GetInt32(0)).Single();
            foreach (var step in Schema.Steps.Skip(version))
                Write($"{step} pragma user_version = {++version};");
            Commit();
        }
        catch (Exception exception) when (exception is SqliteException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            connection?.Dispose();

            // What could not be begun would pass for lost accounts.
            if (isNew && new FileInfo(file) is { Exists: true, Length: 0 })
                File.Delete(file);
            throw new AccountsException(file, exception);
        }
    }

    /// <param name="values">Stand in the statement as @0, @1 …</param>
    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> read, params object[] values)
    {
        using var command = Command(sql, values);
        using var rows = command.ExecuteReader();
        var list = new List<T>();
        while (rows.Read())
            list.Add(read(rows));
        return list;
    }

    public void Write(string sql, params object[] values)
    {
        if (!isChanging)
            Execute("begin");
        isChanging = true;
        Execute(sql, values);
    }

    public void Commit() => End("commit");

    public void Rollback() => End("rollback");

    public void Dispose() => connection.Dispose();

    private void End(string statement)
    {
        // After some errors, a full disk for one, SQLite has rolled back by itself.
        if (isChanging && SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0)
            Execute(statement);
        isChanging = false;
    }

    private void Execute(string sql, params object[] values)
    {
        using var command = Command(sql, values);
        command.ExecuteNonQuery();
    }

    private SqliteCommand Command(string sql, object[] values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"@{i}", values[i]);
        return command;
    }
}

using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>The server's one SQLite file. The first change begins a transaction, so work that changes nothing touches no disk.</summary>
internal sealed class Database : IDisposable
{
    private readonly SqliteConnection connection;
    private bool isChanging;

    /// <exception cref="IOException">The file is there, but damaged.</exception>
    public Database(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);

        // To SQLite an empty file is as good as none, and it would begin anew.
        if (new FileInfo(file) is { Exists: true, Length: 0 })
            throw Damaged(file, "it is empty");

        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            connection.Open();
            Execute("pragma journal_mode = wal; pragma synchronous = normal");
            if (Read("pragma quick_check(1)", row => row.GetString(0)).Single() is not "ok" and var fault)
                throw Damaged(file, fault);

            var version = Read("pragma user_version", row => row.GetInt32(0)).Single();
            foreach (var step in Schema.Steps.Skip(version))
                Write($"{step} pragma user_version = {++version};");
            Commit();
        }
        catch (SqliteException exception) when (exception.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB)
        {
            connection.Dispose();
            throw Damaged(file, exception.Message);
        }
        catch
        {
            connection.Dispose();
            throw;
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

    private static IOException Damaged(string file, string fault) =>
        new($"The accounts in {file} cannot be read: {fault.ReplaceLineEndings(" ")}. Put back a copy, or move the file away to begin anew.");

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

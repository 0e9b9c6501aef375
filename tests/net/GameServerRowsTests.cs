/*
 * Holds the receiver table of GameServerHandler against an embedded list of the game server's
 * messages. For each id, Receiver digs out the method that is called in the end, and Matches
 * compares its message type, class and name with the row of the list. Disagreements are collected
 * and shown together when the test fails.
 */
namespace Tests.Net;

public class GameServerRowsTests
{
    private const int FirstId = 10000;

    /// <summary>Id, message, and the class that receives it; its method is named after the message unless the list names it.</summary>
    private static readonly Dictionary<ushort, string[]> Listed = ReadList();

    [Fact]
    public void Every_message_of_the_game_server_reaches_its_receiver()
    {
        GameServerHandler handler = new();
        List<string> wrong = [];
        // The loop stops short of ushort.MaxValue, because with <= the id would wrap to 0 and
        // never end.
        for (ushort id = FirstId; id < ushort.MaxValue; id++)
        {
            var row = Listed.GetValueOrDefault(id);
            if (Receiver(handler, id) is not { } receiver)
            {
                // A listed message without a receiver is accepted as long as the client has no
                // class for it.
                if (row is not null && typeof(GameServerHandler).Assembly.GetType(row[1]) is not null)
                    wrong.Add($"{row[1]} has a class, but no row");
            }
            else if (row is null)
                wrong.Add($"{id} is no message of the game server");
            else if (!Matches(receiver, row))
                wrong.Add($"{string.Join(' ', row)} goes to {receiver.Method.DeclaringType!.Name}.{receiver.Method.Name}");
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    /// <summary>What the table calls in the end, behind the wrappers that fit its type to the table's.</summary>
    private static Delegate? Receiver(GameServerHandler handler, ushort id)
    {
        Delegate? receiver = null;
        // Installing a hook hands the present receiver to the callback, which is all that is
        // wanted here; false is taken to mean that the id has no receiver.
        if (!handler.InstallPacketReceiverHook(id, static (_, _) => { }, origin => receiver = origin))
            return null;
        // A wrapper is a closure that keeps the wrapped delegate in an instance field, so the
        // search goes inwards until the target is the handler, is null or holds no delegate.
        // Static fields are left out, since lambdas that capture nothing are cached there and
        // would lead astray.
        while (receiver!.Target is { } closure and not GameServerHandler &&
            closure.GetType().GetFields().Where(field => !field.IsStatic).Select(field => field.GetValue(closure)).OfType<Delegate>().FirstOrDefault() is { } inner)
        {
            receiver = inner;
        }
        return receiver;
    }

    private static bool Matches(Delegate receiver, string[] row)
    {
        // The message is the last parameter. A receiver that takes a plain Packet fits any name.
        var message = receiver.Method.GetParameters()[^1].ParameterType;
        if (message != typeof(Packet) && message.Name != row[1])
            return false;

        // A row that adds an argument of its own.
        if (receiver.Method.Name.StartsWith('<'))
            return true;

        // A third column "X.Y" demands the method Y of class X; a mere "X" accepts the message's
        // name with or without "Recv_" in front.
        var expected = row[2].Split('.');
        string[] names = expected.Length > 1 ? [expected[1]] : [row[1], $"Recv_{row[1]}"];
        return receiver.Method.DeclaringType!.Name == expected[0] && names.Contains(receiver.Method.Name);
    }

    /// <summary>
    /// Each line needs its columns separated by single spaces and must end in a bare line feed, or
    /// the carriage return would stick to the last column. An id listed twice throws, which fails
    /// the class before its test runs.
    /// </summary>
    private static Dictionary<ushort, string[]> ReadList()
    {
        using var reader = new StreamReader(typeof(GameServerRowsTests).Assembly.GetManifestResourceStream("GameServerMessages.txt")!);
        return reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(line => line.Split(' '))
            .ToDictionary(row => ushort.Parse(row[0], System.Globalization.CultureInfo.InvariantCulture));
    }
}

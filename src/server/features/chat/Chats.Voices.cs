/*
 * Takes voice recordings, posts them like typed lines and hands out the sound on request. Composer
 * checks the sizes and returns a function, which Post or Whisper passes on to Send; Send runs it
 * after its ban and rate checks, with the final hearers. Only then is the recording stored under a
 * new number, so a refused line takes no place in the queue. A later data request finds it by that
 * number, if the asker was among the hearers.
 */
namespace Server;

// A voice line carries only a number. The sound stays in memory for a while, for those who heard the line.
internal sealed partial class Chats
{
    /// <summary>
    /// Shared by all channels and players: one more recording pushes out the oldest, whoever sent
    /// it.
    /// </summary>
    private const int MostVoices = 200;

    private readonly Queue<Recording> voices = [];
    /// <summary>
    /// Starts at the time in seconds times 1000, so numbers after a restart exceed the earlier ones
    /// unless more than 1000 recordings a second were made on average.
    /// </summary>
    private long lastVoiceNumber;

    private void RegisterVoices()
    {
        // Clients may still list the numbers from before a restart.
        lastVoiceNumber = Clock.Epoch * 1000L;
        On<CS_ChatVoiceRequest>((player, request) => player.Send(new SC_ChatVoiceRequest
        {
            type = request.type,
            result = Composer(request.voice, request.voiceMs, request.rawDataLength) is { } compose ? Post(player, request.type, compose) : E_RESULT.FAILED_CHAT_INVALID_VOICE,
        }));
        On<CS_ChatVoiceWhisperRequest>((player, request) => player.Send(new SC_ChatVoiceWhisperRequest
        {
            receiverUserNo = request.receiverUserNo,
            receiverCharNick = request.receiverCharNick,
            result = Composer(request.voice, request.voiceMs, request.rawDataLength) is { } compose
                ? Whisper(player, request.receiverCharNick, compose)
                : E_RESULT.FAILED_CHAT_INVALID_VOICE,
        }));
        // The sender can fetch his own line, as Send counts him among the hearers. A recording
        // that was dropped and one that he did not hear get the same answer.
        On<CS_ChatVoiceDataRequest>((player, request) => player.Send(
            voices.FirstOrDefault(voice => voice.Number == request.voiceNo && voice.Hearers.Contains(player.Character.Number)) is { } found
                ? new SC_ChatVoiceDataRequest { result = E_RESULT.SUCCESSED, voiceNo = found.Number, voiceData = found.Data, rawDataLength = found.RawLength }
                : new SC_ChatVoiceDataRequest { result = E_RESULT.FAILED_CHAT_INVALID_VOICE, voiceNo = request.voiceNo }));
    }

    /// <summary>Null for sizes that no recording has.</summary>
    private Func<List<Player>, ChatMessage>? Composer(byte[] data, uint seconds, uint rawLength)
    {
        // Empty data and a raw length of 0 are refused, while a length of 0 seconds passes.
        if (data.Length is 0 or > VoiceChat.MAX_COMPRESSION_LENGTH || rawLength is 0 or > VoiceChat.MaxRawLength || seconds > VoiceChat.LongestSeconds)
            return null;

        // Each run stores a recording, so it must run once for a line.
        return hearers =>
        {
            if (voices.Count == MostVoices)
                voices.Dequeue();
            // The number is raised before use, so lastVoiceNumber in the message below is the one
            // just stored. The hearers are kept by character number, which still matches after a
            // reconnect.
            voices.Enqueue(new(++lastVoiceNumber, data, rawLength, [.. hearers.Select(hearer => hearer.Character.Number)]));
            return new()
            {
                type = ChatMessageType.NORMAL,
                contentType = ChatMessageContentType.VOICE,
                arguments = [new() { name = nameof(VoiceInfo), voiceInfo = new() { voiceNo = lastVoiceNumber, voiceMs = seconds } }],
            };
        };
    }

    private sealed record Recording(long Number, byte[] Data, uint RawLength, HashSet<long> Hearers);
}

public partial class ArenaEnemyBotController : BController;

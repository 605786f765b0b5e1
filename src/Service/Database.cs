using System.Linq;
using Microsoft.Data.Sqlite;

namespace Halvanes.Service;

/// <summary>One file. Every question is a sentence with places for what players have typed.</summary>
internal sealed class Database
{
    private const string TABLES = """
        pragma journal_mode = wal;
        create table if not exists accounts (id text primary key, first text not null, last text not null, password text not null, picture int not null, title text not null default '', avatar text not null default '', unique (first, last));
        create table if not exists requests (id text primary key, sender text not null, recipient text not null, message text not null, data text not null);
        create table if not exists scores (board text not null, period text not null, account text not null, value int not null, at int not null, primary key (board, period, account));
        create table if not exists player_data (account text not null, name text not null, value text not null, primary key (account, name));
        create table if not exists devices (token text primary key, account text not null default '');
        create table if not exists coupon_users (id text primary key, email text not null unique, password text not null, username text not null, birth_year int not null default 0);
        create table if not exists coupon_keys (id text primary key, owner text not null, key text not null, package text not null, value int not null, start_at text not null, expire_at text not null, coupon text not null default '');
        create table if not exists pictures (id text primary key, owner text not null, png blob not null);
        create table if not exists posts (number integer primary key, owner text not null, status text not null, picture text not null, at text not null);
        """;

    private const int DAMAGED = 11, NO_DATABASE = 26;    // as SQLite calls them

    private readonly string m_connection;

    public Database(string file)
    {
        m_connection = new SqliteConnectionStringBuilder { DataSource = file, DefaultTimeout = 5 }.ToString();
        try
        {
            MakeTables();
        }
        catch (SqliteException problem) when (problem.SqliteErrorCode is DAMAGED or NO_DATABASE)
        {
            SqliteConnection.ClearAllPools();
            File.Move(file, file + ".bad", true);    // as the game does with its own files
            foreach (string beside in (string[])["-wal", "-shm"]) File.Delete(file + beside);
            MakeTables();
        }
    }

    /// <summary>Each {place} becomes a parameter: nothing that was sent is read as a command.</summary>
    /// <returns>How many rows it has changed.</returns>
    public int Run(FormattableString sentence)
    {
        using SqliteConnection connection = Open();
        using SqliteCommand command = Prepare(connection, sentence);
        return command.ExecuteNonQuery();
    }

    public List<T> All<T>(FormattableString question, Func<SqliteDataReader, T> read)
    {
        using SqliteConnection connection = Open();
        using SqliteCommand command = Prepare(connection, question);
        using SqliteDataReader rows = command.ExecuteReader();
        List<T> all = [];
        while (rows.Read()) all.Add(read(rows));
        return all;
    }

    /// <summary>The first row's first column as a text. Null: there is none.</summary>
    public string? Text(FormattableString question) => All(question, row => row.GetString(0)) is [string text, ..] ? text : null;

    private void MakeTables()
    {
        using SqliteConnection connection = Open();
        using SqliteCommand command = connection.CreateCommand();
        command.CommandText = TABLES;
        command.ExecuteNonQuery();
    }

    private SqliteConnection Open()
    {
        SqliteConnection connection = new(m_connection);
        connection.Open();
        return connection;
    }

    private static SqliteCommand Prepare(SqliteConnection connection, FormattableString sentence)
    {
        SqliteCommand command = connection.CreateCommand();
        object?[] values = sentence.GetArguments();
        command.CommandText = string.Format(null, sentence.Format, [.. values.Select(object? (_, i) => $"$p{i}")]);
        for (int i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"$p{i}", values[i]);
        return command;
    }
}

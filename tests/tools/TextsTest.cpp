/*
 * Checks the reading of the text tables, on the game's own folder and on one made here with a
 * doubled key. problemOf() turns the exception of readTexts() into its message, empty when there
 * is none.
 */
#include "packer/Texts.h"

#include <gtest/gtest.h>

#include <fstream>

#include "support/ProjectFile.h"
#include "support/TemporaryFolders.h"

namespace {

std::string problemOf(const std::string& folder) {
  try {
    readTexts(folder);
    return "";
  } catch (const std::exception& problem) {
    return problem.what();
  }
}

}  // namespace

TEST(TextsTest, EachTextOfTheGameStandsInOneTable) {
  EXPECT_EQ(problemOf(projectFile("media/texts")), "");
}

TEST(TextsTest, ATextThatStandsTwiceNamesBothTables) {
  const TemporaryFolders folders;
  const std::string folder = Files::folder(Folder::App);
  // The nameless stream closes at the end of the statement, so the table is complete before it is
  // read.
  std::ofstream(folder + "/mail.tsv") << "key\tzh_CN\ten_US\nMail.send\t寄出\tSend\n";
  std::ofstream(folder + "/chat.tsv") << "key\tzh_CN\ten_US\nMail.send\t发送\tSend\n";
  const std::string problem = problemOf(folder);
  for (const char* part : {"Mail.send", "mail.tsv", "chat.tsv"}) {
    EXPECT_NE(problem.find(part), std::string::npos) << problem;
  }
}
